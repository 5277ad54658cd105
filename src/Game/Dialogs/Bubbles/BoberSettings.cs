namespace TavinWendle;

/// <summary>Where one speaker and his bubble stand.</summary>
public sealed class BoberSettings
{
    [Doc("Who speaks.")]
    public TextBoberEnum BoberType { get; set; }

    [Doc("Place of the bubble.")]
    public Vector3 BubbleAnchoredPosition { get; set; }

    [Doc("Where the speaker waits beside the screen.")]
    public Vector3 ActorAnchoredPosition { get; set; }

    [Doc("Size of the speaker where he is part of another screen.")]
    public Vector2 BoberIconSize { get; set; }

    [Doc("Height of the speaker.")]
    public float ActorMaxHeight { get; set; }

    public static string PortraitOf(TextBoberEnum speaker)
    {
        Log.Check(speaker != TextBoberEnum.None, "TextBoberEnum.None is not allowed");
        return speaker switch
        {
            TextBoberEnum.Tavin or TextBoberEnum.Stage => "Tutorial/tutTavin",
            TextBoberEnum.John => "Tutorial/tutDivazaZuza",
            TextBoberEnum.Sherif => "Tutorial/tutSheriff",
            TextBoberEnum.BlackKnight => "Tutorial/blackknight",
            _ => "",
        };
    }
}
