namespace TavinWendle.Tests;

public class PoolTests
{
    private sealed class Counted : Component, IPoolItem
    {
        public int Taken { get; private set; }
        public int Returned { get; private set; }

        public void OnFastInstantiate() => Taken++;

        public void OnFastDestroy() => Returned++;
    }

    private static SceneObject Template()
    {
        SceneObject piece = SceneObject.Draft("piece");
        piece.Add(new SpriteRenderer { Alpha = 0.8f, Order = 2 });
        piece.Add<Counted>();
        SceneObject shine = SceneObject.Draft("shine");
        shine.SetParent(piece, keepPlace: false);
        return piece;
    }

    [Fact]
    public void What_is_taken_again_looks_new()
    {
        using HeadlessGame game = new();
        SceneObject template = Template();
        SceneObject board = new("board") { LocalPosition = new Vector3(500, 0, 0) };
        SceneObject piece = Pool.Of(template).Take(board, new Vector3(10, 20, 0));
        SpriteRenderer picture = piece.GetComponent<SpriteRenderer>()!;
        Assert.Equal(new Vector3(510, 20, 0), piece.Position);

        picture.Alpha = 0;
        picture.Order = 40;
        piece.Scale = Vector3.Zero;
        piece.Children[0].LocalPosition = Vector3.One;
        piece.Children[0].Active = false;
        Pool.GiveBack(piece);
        Assert.False(piece.IsActive);
        game.Frame();

        Assert.Same(piece, Pool.Of(template).Take());
        Assert.Equal((0.8f, 2, Vector3.One), (picture.Alpha, picture.Order, piece.Scale));
        Assert.Equal((Vector3.Zero, true), (piece.Children[0].LocalPosition, piece.Children[0].IsActive));
        Assert.Equal((2, 1), (piece.GetComponent<Counted>()!.Taken, piece.GetComponent<Counted>()!.Returned));
    }

    /// <summary>A light was hung on it, and nobody has taken that off.</summary>
    [Fact]
    public void What_hangs_on_an_item_goes_back_to_its_own_pool()
    {
        using HeadlessGame game = new();
        Pool pieces = Pool.Of(Template());
        Pool lights = Pool.Of(Template());
        SceneObject piece = pieces.Take();
        SceneObject light = lights.Take(piece);

        Pool.GiveBack(piece);

        Assert.Equal((1, 1), (pieces.ParkedCount, lights.ParkedCount));
        Assert.DoesNotContain(light, pieces.Take().Children);
        Assert.Equal(1, light.GetComponent<Counted>()!.Returned);
    }

    [Fact]
    public void An_item_finds_its_own_pool_and_counts_once()
    {
        using HeadlessGame game = new();
        Pool gameCoins = Pool.Of(Template());
        Pool mapCoins = Pool.Of(Template());
        gameCoins.Warm(3);
        SceneObject coin = mapCoins.Take();

        gameCoins.Return(coin);
        gameCoins.Return(coin);

        Assert.Equal((3, 1), (gameCoins.ParkedCount, mapCoins.ParkedCount));
        Assert.Equal(1, coin.GetComponent<Counted>()!.Returned);
    }

    [Fact]
    public void What_has_gone_with_its_window_is_not_kept()
    {
        using HeadlessGame game = new();
        Pool pool = Pool.Of(Template());
        SceneObject window = new("window");
        pool.Take(window);
        window.Destroy();
        game.Frame();

        SceneObject next = pool.Take();

        Assert.Equal([next], PoolHouse.Current.Owners.Keys);
    }

    [Fact]
    public void Pools_end_with_all_that_came_from_them()
    {
        using HeadlessGame game = new();
        SceneObject template = Template();
        Pool pool = Pool.Of(template);
        SceneObject kept = pool.Take();
        kept.Keep();

        Pool.DestroyAll();

        Assert.False(kept.Exists());
        Assert.NotSame(pool, Pool.Of(template));
        Assert.True(Pool.Of(template).Take().IsActive);
    }
}
