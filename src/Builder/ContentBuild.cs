using System.Diagnostics;
using System.Text;
using TavinWendle.Engine;

namespace TavinWendle.Builder;

/// <summary>From the content folder to the packs, or to the list of what is wrong.</summary>
public sealed class ContentBuild(string root, TextWriter messages, string? output = null, string? cache = null)
{
    /// <summary>So long the results of earlier builds are kept.</summary>
    private static readonly TimeSpan s_memory = TimeSpan.FromDays(14);

    private static readonly TimeSpan s_headStart = TimeSpan.FromSeconds(5);

    private readonly string m_content = Path.Combine(root, "content");
    private readonly string m_output = output ?? Path.Combine(root, "artifacts", "packs");
    private readonly string m_cache = cache ?? BuildCache.UsualFolder(root);

    /// <summary>How many packs the last run made, and how many sprites it drew.</summary>
    public (int Packs, int Sprites) Made { get; private set; }

    private string StampFile => Path.Combine(m_output, "stamp.txt");

    /// <summary>False if the content has faults; then no pack changes. Also if the disk refuses something; the next build goes on from there.</summary>
    public bool Run()
    {
        Made = default;
        BuildLog log = new(root, messages);
        try
        {
            return Run(log);
        }
        catch (Exception error) when (FirstOf(error) is IOException or UnauthorizedAccessException)
        {
            log.Add(m_output, FirstOf(error).Message);
            return !log.Print();
        }
    }

    private bool Run(BuildLog log)
    {
        if (IsMade(Stamp()))
        {
            return true;
        }
        Directory.CreateDirectory(m_output);
        using FileStream turn = TakeTurn();
        // Whoever had to wait may find all made, or other content.
        string stamp = Stamp();
        if (IsMade(stamp))
        {
            return true;
        }
        Stopwatch clock = Stopwatch.StartNew();
        GameContent content = new(new SourceFolder(m_content), log);
        ContentChecks checks = new(content, log);
        checks.Run();
        if (!log.HasErrors)
        {
            BuildCache cache = new(m_cache);
            PackBuild packs = new(content, checks, cache, log, new BuildProgress(messages, "Drawing pictures and playing melodies"), m_output);
            packs.Make();
            if (!log.HasErrors)
            {
                // Only for a moment: other builds take no packs without it.
                MadeFiles.Delete(StampFile);
                packs.Write();
            }
            cache.ForgetAfter(s_memory);
            Made = (packs.Made, packs.Drawn);
        }
        if (log.Print())
        {
            return false;
        }
        if (Made.Packs > 0)
        {
            messages.WriteLine($"content: {Made.Packs} packs made, {Made.Sprites} sprites drawn, {clock.Elapsed.TotalSeconds:0.0} s");
        }
        MadeFiles.Write(StampFile, Encoding.UTF8.GetBytes(stamp));
        return true;
    }

    /// <summary>Changes with the content, and with all code that reads it.</summary>
    private string Stamp() => BuildCache.Hash(SourceFolder.Stamp(m_content), Id(typeof(ContentBuild)), Id(typeof(PieceType)), Id(typeof(Component)));

    private bool IsMade(string stamp) => File.Exists(StampFile) && Encoding.UTF8.GetString(MadeFiles.Read(StampFile)) == stamp;

    /// <summary>
    /// Two builds at once would make everything twice, and clear away each other's half files. Whoever had to wait also lets the other go
    /// ahead: both compile the game next, into the same files.
    /// </summary>
    private FileStream TakeTurn()
    {
        string file = $"{m_output}.lock";
        if (Files.Hold(file) is { } free)
        {
            return free;
        }
        messages.WriteLine("content: waits for another build, which makes the packs");
        while (true)
        {
            if (Files.Hold(file) is { } turn)
            {
                Thread.Sleep(s_headStart);
                return turn;
            }
        }
    }

    /// <summary>Looks also at what takes longer: how words fit, rows of pieces, outlines, faces. False if anything is wrong.</summary>
    /// <param name="only">Words, pictures, maps, or names of lands. Without any, all of it.</param>
    public bool Check(params string[] only)
    {
        BuildLog log = new(root, messages);
        GameContent content = new(new SourceFolder(m_content), log);
        if (only.Length == 0)
        {
            NamesCheck.Run(root, NamesCheck.FilesOfClone(root), log);
        }
        if (IsWanted("words"))
        {
            new ContentChecks(content, log, new BuildProgress(messages, "Measuring words in every language")).Run();
            TellWhatLanguagesLack(content);
        }
        if (IsWanted("pictures"))
        {
            EdgesCheck.Run(content, log, new BuildProgress(messages, "Looking for pictures that are cut off"));
        }
        Scenes[] lands = [.. MapUtils.GetMapInfos().Where(land => IsWanted("maps") || IsWanted($"World{land.Index}")).Select(static land => land.Scene)];
        new SightsCheck(content, log, new BuildProgress(messages, "Visiting the levels of all lands"), m_output).Run(lands);
        if (log.Print())
        {
            return false;
        }
        messages.WriteLine("no faults");
        return true;

        bool IsWanted(string kind) => only.Length == 0 || only.Contains(kind, StringComparer.OrdinalIgnoreCase);
    }

    private void TellWhatLanguagesLack(GameContent content)
    {
        foreach (string language in content.Texts.Languages)
        {
            content.Texts.Of(language);
            if (content.Texts.Missing[language] is { Count: > 0 } missing)
            {
                messages.WriteLine($"{language} lacks {missing.Count} texts and shows them in English: {string.Join(' ', missing)}");
            }
        }
    }

    /// <summary>Work on several threads fails with all their errors at once.</summary>
    private static Exception FirstOf(Exception error) => error is AggregateException all ? all.Flatten().InnerExceptions[0] : error;

    /// <summary>Changes with every change of the code.</summary>
    private static string Id(Type type) => type.Module.ModuleVersionId.ToString();
}
