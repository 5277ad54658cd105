/*
 * Runs the loading label in a headless game and reads its text every half second, to see up to
 * three dots follow the word and then start over.
 */
namespace TavinWendle.Tests;

public sealed class LoadingLabelTests : IDisposable
{
    private readonly HeadlessGame m_game = new();

    public LoadingLabelTests() => Pack.Open(Path.Combine(ShippedFiles.Folder, "res"));

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Dots_run_behind_the_word()
    {
        SceneObject host = SceneObject.Draft("label");
        Text text = host.Add<Text>();
        host.Add<BundleLoadingLabel>().BaseTextKey = "sceneTransition.loading";
        host.ComeAlive();
        // Taken once the label is alive, so the slices below hold nothing but the dots.
        string word = text.Value;
        List<string> seen = [];
        for (int i = 0; i < 5; i++)
        {
            m_game.Seconds(0.5);
            seen.Add(text.Value[word.Length..]);
        }
        Assert.Equal(["", ".", "..", "...", ""], seen);
    }
}
