namespace TavinWendle;

/// <summary>Marks a piece that rides on a belt.</summary>
public class CarouselPieceSoul : PieceSoul
{
    public static Vector3 CarouselOffset => new(0, 14, 0);

    public static Vector3 CarouselScale => new(0.8f, 0.8f, 0.8f);

    public override SoulDependency Dependency => SoulDependency.Piece;

    public override PieceSoul Clone() => CloneAs(new CarouselPieceSoul());
}
