namespace TavinWendle;

/// <summary>
/// One piece, wherever it is shown. The rules of its type stand on its template, where the board reads them
/// without making a piece.
/// </summary>
public partial class Piece : CommonBehaviour
{
    private Vector3 m_gameBoardPositionOffset;

    [Doc("The type of this piece.")]
    public PieceType CurrentType { get; set; }

    [Doc("The type that a merge of this piece makes. None: it does not merge.")]
    public PieceType NextType { get; set; }

    [Doc("What the piece does by itself.")]
    public PieceBehaviour Behaviour { get; set; }

    [Doc("The cells on which it may be dropped.")]
    public PieceDropTarget DropTarget { get; set; } = PieceDropTarget.FreeCell;

    [Doc("Stands on the ground: its cell is drawn as filled.")]
    public bool Grounded { get; set; } = true;

    [Doc("The helicopter cannot take it.")]
    public bool HelicopterResist { get; set; }

    [Doc("Lightning cannot hit it.")]
    public bool SawResist { get; set; }

    [Doc("Made by a merge, it floats until the player puts it down.")]
    public bool Levitation { get; set; }

    [Doc("Pictures to choose from. The second is for a merge of more than three.")]
    public List<string> Skins { get; set; } = [];

    [Doc("Its height in units. The higher, the further it hangs above the hand that drags it. 0 takes that of its picture.")]
    public float CustomHeight { get; set; }

    [Doc("Its hint. Without one, the hint of its type.")]
    public string? CustomHintId { get; set; }

    [Doc("Its place inside a cell.")]
    public Vector3 GameBoardPositionOffset
    {
        get => m_gameBoardPositionOffset + DefaultOffset;
        set => m_gameBoardPositionOffset = value;
    }

    /// <summary>A further way from its place, as long as something carries it.</summary>
    public Vector3 DefaultOffset { get; private set; }

    public virtual void SetDefaultOffset(Vector3 offset) => DefaultOffset = offset;

    /// <summary>Which of its pictures it shows.</summary>
    public int CurrentSkinIndex { get; private set; }

    public string? GetHintId() => CustomHintId;

    /// <summary>The piece has the picture of an obstacle, so it needs the soul of one.</summary>
    public bool IsObstacle => GetComponent<IBlockerSoulPiece>() is not null;

    /// <summary>Does not stay on the board as it is dropped: it unfolds into something else.</summary>
    public static bool IsPieceIsComplex(PieceType type) =>
        type is PieceType.E2 or PieceType.E3 or (>= PieceType.FA and <= PieceType.E2_3);

    public static bool IsPieceIsBooster(PieceType type) =>
        type is PieceType.Crystal or PieceType.Saw or PieceType.Helicopter
            or PieceType.BoosterClonePiece or PieceType.BoosterLevelUp
        || IsPieceIsFakeBooster(type);

    /// <summary>Stands for a booster in a drop sequence; it is never placed.</summary>
    public static bool IsPieceIsFakeBooster(PieceType type) =>
        type is PieceType.CRF or PieceType.LTF or PieceType.LJF or PieceType.CPF or PieceType.LUF;

    public static PieceType GetBoosterCorrespondedToFakeBooster(PieceType type) => type switch
    {
        PieceType.CRF => PieceType.Crystal,
        PieceType.LTF => PieceType.Saw,
        PieceType.LJF => PieceType.Helicopter,
        PieceType.CPF => PieceType.BoosterClonePiece,
        PieceType.LUF => PieceType.BoosterLevelUp,
        _ => throw new ArgumentException($"GetBoosterCorrespondedToFakeBooster: No corresponded booster for {type}"),
    };
}
