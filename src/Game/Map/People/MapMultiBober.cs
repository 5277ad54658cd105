namespace TavinWendle;

/// <summary>What one speaker says before the next one comes.</summary>
public sealed class MultiBoberDef
{
    [Doc("What is said, as keys such as $John2.Help.")]
    public List<string> Texts { get; set; } = [];

    [Doc("Who speaks.")]
    public TextBoberEnum BoberType { get; set; } = TextBoberEnum.Tavin;

    [Doc("The side from which he comes.")]
    public Direction Direction { get; set; } = Direction.Left;
}

/// <summary>A talk: each speaker comes as soon as the one before him leaves.</summary>
[ContentName("Say")]
public sealed class MapMultiBober : MapSpeech
{
    private const string SpeakerMark = ": ";

    [Doc("Who says what.")]
    public List<MultiBoberDef> Defs { get; set; } = [];

    [Doc("The talk, a line for each bubble: \"John: Over here!\". Tavin needs no name."), Words(AsKeys = true)]
    public string Lines
    {
        get;
        set
        {
            field = value;
            Defs = Read(value);
        }
    } = "";

    public override void Show()
    {
        if (Defs.Count == 0)
        {
            throw new InvalidOperationException($"{Host.Path} has nothing to say");
        }
        TextBoberDef? next = null;
        for (int i = Defs.Count - 1; i >= 0; i--)
        {
            MultiBoberDef speaker = Defs[i];
            TextBoberDef def = Fill(new TextBoberDef { BoberType = speaker.BoberType, Direction = speaker.Direction }, speaker.Texts);
            next = next is { } after
                ? def.AddCallbackByAction(DialogState.StartHideAnimation, () => TextBober.CreateAndShow(after))
                : def.AddCallbackByAction(DialogState.EndHideAnimation, CallOnClose);
        }
        TextBober.CreateAndShow(next!);
    }

    private static List<MultiBoberDef> Read(string lines)
    {
        List<MultiBoberDef> talk = [];
        foreach (string line in lines.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            string[] parts = line.Split(SpeakerMark);
            TextBoberEnum who = parts.Length > 1 && Enum.TryParse(parts[0], out TextBoberEnum named) ? named : TextBoberEnum.Tavin;
            if (talk.Count == 0 || talk[^1].BoberType != who)
            {
                talk.Add(new MultiBoberDef { BoberType = who, Direction = who == TextBoberEnum.Tavin ? Direction.Left : Direction.Right });
            }
            talk[^1].Texts.Add("$" + parts[^1]);
        }
        return talk;
    }
}
