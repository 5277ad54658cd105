using Config;

namespace TavinWendle.Tests;

public sealed class LocalizatorTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly Tables m_tables = new();

    public LocalizatorTests() => Library.Current.Add(m_tables);

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("be-BY", "", "ru-RU")]
    [InlineData("tlh", "", "en-US")]
    [InlineData("pt-PT", "", "pt-BR")]
    [InlineData("de-DE", "fr-FR", "fr-FR")]
    // Chosen in a newer version, which finds it again.
    [InlineData("de-DE", "xx-XX", "en-US", "xx-XX")]
    public void The_players_choice_goes_before_the_devices_language(string device, string chosen, string language, string? stored = null)
    {
        Device.Language = device;
        UserManager.Instance.SetValue(UMFields.LANGUAGE, chosen);
        Assert.Equal(language, Localizator.Instance.CurrentLanguage);
        Assert.Equal(stored ?? language, UserManager.Instance.GetValue(UMFields.LANGUAGE));
    }

    [Fact]
    public void Texts_break_lines_and_have_quotes()
    {
        Assert.Equal("Merge\n\"three\" & more", Localizator.Instance.Get("$tip"));
        Assert.Equal("", Localizator.Instance.Get("nothing"));
        Assert.Contains("'nothing'", Assert.Single(m_game.TakeErrors()).Text);
        Assert.Throws<ArgumentException>(() => Localizator.Instance.CurrentLanguage = "tlh");
        Localizator.Instance.CurrentLanguage = Localizator.GetSupportedLanguages().Last(Localizator.CanShow);
        Localizator.Instance.LoadNextLanguage();
        Assert.Equal("en-US", Localizator.Instance.CurrentLanguage);
    }

    [Fact]
    public void The_open_screen_follows_a_change_of_language()
    {
        SceneObject screen = new("screen");
        SceneObject line = new("line");
        line.SetParent(screen, keepPlace: false);
        Text shown = line.Add<Text>();
        Text written = screen.Add<Text>();
        shown.Value = "$hello";
        written.Value = "$hello";
        screen.Add<LocalizeIt>();
        m_game.Frame();
        Assert.Equal("Hello", shown.Value);

        written.Value = "42";
        Localizator.Instance.LoadNextLanguage();
        Assert.Equal(("Bonjour", "42"), (shown.Value, written.Value));
    }

    [Fact]
    public void The_texts_come_with_the_game()
    {
        Library.Current.Remove(m_tables);
        Pack.Open(Path.Combine(ShippedFiles.Folder, "res"));
        Localizator.Instance.CurrentLanguage = "fr-FR";
        Assert.Equal("Otterwold", Localizator.Instance.Get("$dialog.miniMap.world.3"));
        Assert.Contains("\n", Localizator.Instance.Get("dialog.sync.message"));

        foreach ((string language, string words) in new[]
        {
            ("en-US", "Play"), ("fr-FR", "Jouer"), ("de-DE", "Spielen"), ("ru-RU", "Играть"), ("es-ES", "Jugar"), ("pt-BR", "Jogar"),
            ("it-IT", "Gioca"), ("nl-NL", "Speel"), ("ja-JA", "あそぶ"), ("ko-KR", "시작"), ("zh-CN", "开始"),
        })
        {
            Localizator.Instance.CurrentLanguage = language;
            // Without a font for its letters, a language is replaced by English.
            Assert.Equal(Lettering.MissingIn(words).Any() ? "Play" : words, Localizator.Instance.Get("common.btn.play"));
        }
    }

    private sealed class Tables : IContentSource
    {
        public IEnumerable<string> Names => [];

        public System.Xml.Linq.XElement? Find(string name) => null;

        public string? Text(string name)
        {
            Container table = new();
            table.SetValue("hello", name == "fr-FR" ? "Bonjour" : "Hello");
            table.SetValue("tip", "Merge\\n&quot;three&quot; &amp; more");
            return CipherUtility.Encrypt(table.Serialize("config"));
        }
    }
}
