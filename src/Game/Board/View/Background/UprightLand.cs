namespace TavinWendle;

/// <summary>Trees, stalls and the like around the board of an upright window, which shows little of the land's own picture.</summary>
public sealed class UprightLand : Component
{
    // A window of 9 to 16: below its beam, and the middle of the board seen from that of the window.
    private const float Width = 684;
    private const float Height = 1216;
    private const float HeightOfBeam = 56;
    private const float MiddleOfBoard = 71;

    // Also seen from the middle of the window. Above a high field nothing has room.
    private const float EndOfHints = 424;
    private const float HalfACell = 50;
    private const float Frame = 24;

    // Where a field is lower than that, the horizon comes down to it.
    private const int Rows = 6;
    private const float LowerPerRow = 36;

    // What a higher window adds lies above the basket, and this share of it below.
    private const float ShareBelowBasket = 0.325f;

    // Beside a narrow board everything is larger. Where it would be much smaller than drawn, nothing stands there.
    private const float LargestAtSides = 1.5f;
    private const float SmallestAtSides = 0.9f;

    private GameBoardSettings? m_board;

    /// <param name="land">The land's own picture, which names those around the board.</param>
    public void Init(string land, GameBoardSettings board)
    {
        m_board = board;
        foreach (SceneObject part in Host.Children)
        {
            SpriteRenderer picture = part.GetComponent<SpriteRenderer>()!;
            picture.Sprite = Library.Current.FindSprite($"{land}_{part.Name.ToLowerInvariant()}");
            part.Active = picture.Sprite is not null;
        }
    }

    public void Place(Vector2 view)
    {
        Host.Position = new Vector3(view / 2, 0);
        Host.Active = !BoardCamera.IsWide;
        float growth = BoardCamera.GrowthIn(view);
        Host.Scale = new Vector3(1 / growth);
        view *= growth;
        float topOfBoard = MiddleOfBoard + ((((m_board?.FieldHeight ?? Rows) * HalfACell) + Frame) * growth);
        foreach (SceneObject part in Host.Children)
        {
            if (m_board is null || part.GetComponent<SpriteRenderer>()!.Sprite is not { } picture)
            {
                continue;
            }
            float room = (Width / 2) - (((m_board.FieldWidth * HalfACell) + Frame) * growth);
            float size = part.Name is "Left" or "Right" ? Math.Min(room / picture.Size.X, LargestAtSides) : 1;
            part.Scale = new Vector3(size);
            Vector2 half = picture.Size * size / 2;
            part.LocalPosition = part.Name switch
            {
                // A lower window hides its upper part: below it begins the field.
                "Above" => new Vector3(0, (MathF.Max(view.Y, Height) / 2) - HeightOfBeam - half.Y - ((Rows - (m_board.FieldHeight * growth)) * LowerPerRow), 0),
                "Between" => new Vector3(0, topOfBoard + half.Y, 0),
                "Below" => new Vector3(0, half.Y - (view.Y / 2) + ((view.Y - Height) * ShareBelowBasket), 0),
                "Left" => new Vector3(half.X - (Width / 2), MiddleOfBoard, 0),
                _ => new Vector3((Width / 2) - half.X, MiddleOfBoard, 0),
            };
            part.Active = part.Name switch
            {
                "Above" or "Below" => true,
                "Between" => topOfBoard + picture.Size.Y <= EndOfHints,
                _ => size >= SmallestAtSides,
            };
        }
    }
}
