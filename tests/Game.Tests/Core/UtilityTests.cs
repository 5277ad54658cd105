using System.Security.Cryptography;

namespace TavinWendle.Tests.Core;

/// <summary>Small tools that many parts of the game may use.</summary>
public sealed class UtilityTests : IDisposable
{
    private readonly HeadlessGame m_game = new() { ExpectsErrors = true };
    private readonly TestInstallation m_disk = new();

    public void Dispose()
    {
        m_game.Dispose();
        m_disk.Dispose();
    }

    [Fact]
    public void A_curve_meets_its_points_and_knows_its_neighbours()
    {
        Vector3 from = new(3, 1, 0);
        Vector3 to = new(7, 4, 0);
        Assert.Equal((from, to), (CatmullRomSpline.ReturnCatmullRom(0, default, from, to, new(9, 9, 0)), CatmullRomSpline.ReturnCatmullRom(1, default, from, to, new(9, 9, 0))));

        CatmullRomSpline curve = new SceneObject("curve").Add<CatmullRomSpline>();
        curve.ControlPoints = [new("a"), new("b"), new("c")];
        Assert.Equal([0, 0, 2, 2, 2], new[] { -1, 0, 2, 3, 4 }.Select(curve.ClampListPos));
        curve.IsLooping = true;
        Assert.Equal([2, 0, 2, 0, 1], new[] { -1, 0, 2, 3, 4 }.Select(curve.ClampListPos));
    }

    [Fact]
    public void A_rectangle_holds_only_smaller_ones()
    {
        Rect self = new(0, 0, 10, 10);
        Assert.False(self.Contains(self));
        Assert.True(self.Contains(new Rect(0, 0, 9, 9)));
        Assert.False(self.Contains(new Rect(5, 5, 6, 1)));
    }

    [Fact]
    public void A_password_opens_what_it_closed()
    {
        using Aes cipher = Aes.Create();
        string closed = CipherUtility.Encrypt("soup for söven", "word", "salt", cipher);
        Assert.DoesNotContain("soup", closed, StringComparison.Ordinal);
        Assert.Equal("soup for söven", CipherUtility.Decrypt(closed, "word", "salt", cipher));
        Assert.Throws<CryptographicException>(() => CipherUtility.Decrypt(closed, "other", "salt", cipher));
    }

    [Fact]
    public void Each_error_is_collected_once()
    {
        LogExceptionsToServer collector = new SceneObject("errors").Add<LogExceptionsToServer>();
        Log.Error("the soup is cold", "Pot.Stir on Kitchen\nmore");
        Log.Error("the soup is still cold", "Pot.Stir on Kitchen\nless");
        Log.Error("no spoon");
        Log.Warning("salt is low");
        Assert.Equal(2, collector.CollectedText.Split("Scene:").Length - 1);
        Assert.Equal(3, m_game.TakeErrors().Count);
    }

    [Fact]
    public void The_table_of_objects_warns_of_those_that_stay()
    {
        LeakWatcher watcher = LeakWatcher.Instance;
        watcher.Ctor("gone");
        watcher.Dtor("gone");
        watcher.Ctor(this);
        Assert.Contains($"1 (1/0)        {nameof(UtilityTests)}".PadRight(60) + " [ WARNING ]\n", watcher.DataAsString(true), StringComparison.Ordinal);
        Assert.DoesNotContain("String", watcher.DataAsString(true), StringComparison.Ordinal);
        Assert.EndsWith("CTORS: 2, DTORS: 1, DELTA: 1\n", watcher.DataAsString(false), StringComparison.Ordinal);
    }

    [Fact]
    public void A_key_that_stands_twice_in_a_container_is_refused()
    {
        IconSpriteLinkerContainer icons = new();
        icons.AddOrReplace("a", null!);
        icons.Links = [new() { CurrentType = "b", Resource = null! }, new() { CurrentType = "b", Resource = null! }];
        Assert.Throws<ArgumentException>(icons.UpdateCache);
        Assert.Equal("ICON MANAGER ContainsKey: 1 b", Assert.Single(m_game.TakeErrors()).Text);
    }

    [Fact]
    public void A_split_picture_finds_the_way_it_is_drawn_and_back()
    {
        string split = SpriteSheetManager.GetSourceToAlphaShaderName("UI/Default")!;
        Assert.True(SpriteSheetManager.IsAlphaSplitShader(split));
        Assert.Equal("UI/Default", SpriteSheetManager.GetAlphaToSourceShaderName(split));
        Assert.Null(SpriteSheetManager.GetSourceToAlphaShaderName("other"));
        Assert.Single(m_game.TakeErrors());
    }
}
