namespace TavinWendle;

/// <summary>A cloud that hides a cell. It grows together with those beside it, and no two neighbours look the same.</summary>
public sealed class FogCellModifier : CellModifier
{
    [Required, Doc("The cloud.")]
    public SpriteRenderer Cloud { get; set; } = null!;

    [Required, Doc("Lies behind it, a little larger and dark.")]
    public SpriteRenderer Rim { get; set; } = null!;

    [Required, Doc("Lies between the two, and looks out below the cloud.")]
    public SpriteRenderer Shade { get; set; } = null!;

    [Doc("The shapes that a cloud can have."), IconId]
    public List<string> Shapes { get; set; } = [];

    [Required, Doc("Lie on it, elsewhere in each cell.")]
    public SpriteRenderer Billows { get; set; } = null!;

    [Doc("The heaps that billows can make."), IconId]
    public List<string> Heaps { get; set; } = [];

    [Required, Doc("Joins it to the cloud on its right.")]
    public SceneObject ToRight { get; set; } = null!;

    [Required, Doc("Joins it to the cloud below.")]
    public SceneObject ToBelow { get; set; } = null!;

    [Required, Doc("Fills the gap between four clouds.")]
    public SceneObject Between { get; set; } = null!;

    public void Shape(CellPoint cell)
    {
        Cloud.Sprite = Shade.Sprite = Rim.Sprite = Library.Current.FindSprite(Shapes[(cell.x + cell.y) % Shapes.Count]);
        Cloud.FlipX = Shade.FlipX = Rim.FlipX = cell.y % 2 == 0;
        Billows.Sprite = Library.Current.FindSprite(Heaps[(cell.x + (2 * cell.y)) % Heaps.Count]);
        Billows.FlipX = (cell.x + (cell.y / 2)) % 2 == 0;
        Billows.Host.LocalPosition = new Vector3(((((3 * cell.x) + cell.y) % 3) - 1) * 5, 1 + (((((2 * cell.y) + cell.x) % 3) - 1) * 7), 0);
    }

    public void Join(bool right, bool below, bool across)
    {
        ToRight.Active = right;
        ToBelow.Active = below;
        Between.Active = right && below && across;
    }
}
