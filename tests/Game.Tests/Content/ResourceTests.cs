using System.Xml.Linq;

namespace TavinWendle.Tests;

public sealed class ResourceTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly Things m_things = new();

    public ResourceTests() => Library.Current.Add(m_things);

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_picture_is_found_by_its_id_as_soon_as_its_pack_is_loaded()
    {
        VTIconManager icons = new();
        icons.LoadData(new ResourceConfigDataMapper<List<IconData>>("zq/nothing.data", isUseEncripting: false));
        Assert.Empty(icons.IconsData);
        icons.LoadData(new ResourceConfigDataMapper<List<IconData>>("""[{"uid":"shop/coin","SpriteName":"coin","Later":1}]"""));
        IconService.Instance.SetManager(icons);

        Assert.Null(icons.GetSpriteById("shop/coin"));
        Assert.True(IconManager.Instance.IsSpriteExist("shop/coin"));
        m_things.Sprites["coin"] = Sprite.Whole("coin", new Page(8, 8));
        Assert.Equal("coin", icons.GetSpriteById("shop/coin")?.Name);
        m_things.Sprites.Clear();
        Assert.NotNull(icons.GetSpriteBySpriteName("coin"));
        icons.ClearCache();
        Assert.Null(icons.GetSpriteById("shop/coin"));
    }

    [Fact]
    public void Copies_of_a_sound_are_counted()
    {
        VTAudioManager sounds = new();
        sounds.LoadData(new ResourceConfigDataMapper<List<TKAudioData>>("""[{"Uid":"a","ClipName":"a","CacheForScenes":["Game"]},{"Uid":"b","ClipName":"b"}]"""));
        TKAudioService.Instance.SetManager(sounds);
        AudioManager player = new SceneObject("player").Add<AudioManager>();
        SceneObject second = new("second");
        second.Add<AudioManager>();
        Assert.True(second.IsDestroyed);
        Assert.Same(player, AudioManager.Instance);

        for (int i = 0; i < 3; i++)
        {
            player.PlayClipLimit("a", limit: 1);
        }
        Assert.Equal(2, player.Host.ChildCount);
        player.PlayClip("a", AudioPlayMode.SingleClip, delay: 0);
        player.PlayClip("a", AudioPlayMode.HalfLapping, delay: 0);
        Assert.Equal(2, player.Host.ChildCount);
        m_game.Seconds(0.6);
        player.PlayClip("a", AudioPlayMode.HalfLapping, delay: 0);
        Assert.Equal(3, player.Host.ChildCount);
        player.PlayAfterClip("a", "b", AudioPlayMode.ForcePlay);
        player.StopClip("a");
        Assert.False(player.ClipIsPaying("a"));
        m_game.Seconds(1.2);
        Assert.True(player.ClipIsPaying("b"));
        m_game.Seconds(0.5);
        Assert.False(player.ClipIsPaying("b"));

        // The end of a scene breaks nothing off: it dies away.
        player.PlayClip("a", volume: 1);
        player.Host.Destroy();
        short[] after = new short[Mixer.Rate / 2];
        Mixer.Current.Read(after);
        Assert.InRange(after[^1], 1000, 8000);
    }

    [Fact]
    public void Of_two_downloads_the_newest_shows()
    {
        Request.Serve("faces:", request => new Answer(200, request.Address == "faces:damaged" ? [1, 2, 3] : Face(), new Dictionary<string, string>()));
        SceneObject friend = new("friend");
        SpriteRenderer renderer = friend.Add<SpriteRenderer>();
        AsyncSprite face = friend.Add<AsyncSprite>();
        face.DefaultTexture = Sprite.Whole("nobody", new Page(1, 1));
        List<string> answers = [];
        face.DownloadSprite("faces:old", isOk => answers.Add($"old {isOk}"));
        face.DownloadSprite("faces:new", isOk => answers.Add($"new {isOk}"));
        m_game.Frame();
        Assert.Equal(["old False", "new True"], answers);
        Assert.Equal(("faces:new", new Vector2(3, 2)), (renderer.Sprite!.Name, renderer.Sprite.Size));

        face.DownloadSprite("faces:damaged", isOk => answers.Add($"damaged {isOk}"));
        m_game.Frame();
        Assert.Equal("damaged False", answers[^1]);
        Assert.Equal("nobody", renderer.Sprite.Name);
    }

    [Theory]
    [InlineData("9f8e7d6c5b", "Release", "1.12.3.456.9f8e7d6.release")]
    [InlineData("0", null, "1.12.3.456.0.")]
    public void A_version_names_its_revision(string revision, string? tag, string shown)
    {
        ZQProjectVersionSettings version = new() { MinorVersion = "12", BuildVersion = "3", BuildNumber = 456, RevisionId = revision, Tag = tag };
        Assert.Equal(shown, version.CurrentVersion);
    }

    private static byte[] Face()
    {
        using MemoryStream file = new();
        Png.Write(file, 3, 2, new byte[3 * 2 * 4]);
        return file.ToArray();
    }

    private sealed class Things : IContentSource
    {
        public Dictionary<string, Sprite> Sprites { get; } = [];

        public IEnumerable<string> Names => [];

        public XElement? Find(string name) => null;

        public Sprite? Sprite(string id) => Sprites.GetValueOrDefault(id);

        public SoundClip? Sound(string id) => new(id, 1000, [.. Enumerable.Repeat<short>(8000, 1000)]);
    }
}
