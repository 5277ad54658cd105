/*
 * Maps each recipe piece type to one factory and hands spawn requests on to it. The table is
 * filled once in the constructor and its factories are reused, so whatever differs between two
 * spawns has to arrive through the cell and the custom parameters.
 */
namespace TavinWendle;

/// <summary>Knows for each recipe piece the factory that unfolds it on its cell.</summary>
public class ComplexPieceSpawner
{
    private readonly Dictionary<PieceType, IComplexPieceFactory> m_factories;

    /// <summary>
    /// Variants share a class and differ only by constructor arguments: E2_2 gives a wall with 2
    /// keys, E3_CR an ice block with 3 keys around a Crystal.
    /// </summary>
    public ComplexPieceSpawner() => m_factories = new()
    {
        [PieceType.FA] = new SwarmPieceFactory(),
        [PieceType.SW] = new SwampPieceFactory(),
        [PieceType.E2_2] = new E2PieceFactory(2),
        [PieceType.E2_3] = new E2PieceFactory(3),
        [PieceType.E3_CR] = new E3PieceFactory(3, PieceType.Crystal),
        [PieceType.E3_LT] = new E3PieceFactory(3, PieceType.Saw),
        [PieceType.E3_LJ] = new E3PieceFactory(3, PieceType.Helicopter),
        [PieceType.E3_A2] = new E3PieceFactory(3, PieceType.A2),
        [PieceType.E3_A3] = new E3PieceFactory(3, PieceType.A3),
        [PieceType.E3_A4] = new E3PieceFactory(3, PieceType.A4),
        [PieceType.E3_A5] = new E3PieceFactory(3, PieceType.A5),
        [PieceType.BX] = new BoxPieceFactory(this),
    };

    /// <summary>False when no factory makes this type.</summary>
    public bool Spawn(CellPoint cellPoint, PieceType pieceType, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams = null)
    {
        // An unknown type leaves the board untouched.
        if (!m_factories.TryGetValue(pieceType, out IComplexPieceFactory? factory))
        {
            return false;
        }

        factory.Spawn(cellPoint, customParams);
        return true;
    }
}
