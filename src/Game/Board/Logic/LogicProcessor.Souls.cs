namespace TavinWendle;

// The souls of the step. An operation without a dictionary acts on the step's own souls.
public partial class LogicProcessor
{
    /// <summary>Moves the souls that travel with a piece, or those that stay, from one key to another.</summary>
    public virtual bool RenameSoulKeyByDependency(SoulDependency dependency, object source, object target, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.RenameSoulKeyByDependency(dependency, source, target, souls);

    public virtual bool RemoveSoulByDependency(SoulDependency dependency, object point, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.RemoveSoulByDependency(dependency, point, souls);

    /// <summary>Puts these souls in the place of those with the dependency.</summary>
    public virtual bool SetSoulsByDependency(SoulDependency dependency, object point, List<PieceSoul> newSouls, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.SetSoulsByDependency(dependency, point, newSouls, souls);

    public virtual List<PieceSoul> GetSoulByDependency(SoulDependency dependency, object point, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.GetSoulByDependency(dependency, point, souls);

    /// <summary>The cells with a soul of this class, column by column.</summary>
    public virtual List<CellPoint> GetPointsWithSouls<T>(Dictionary<object, PieceSoul>? souls = null) => m_soulKeeper.GetPointsWithSouls<T>(souls);

    /// <summary>Removes the soul of this class from the key. Where several souls lay, their stack stays, even empty.</summary>
    public virtual bool RemoveSoul(PieceSoul soul, object point, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.RemoveSoul(soul, point, souls);

    /// <summary>Removes the soul together with all that belong to the same thing on the board.</summary>
    public virtual bool RemoveSoulWithEntity(PieceSoul soul, object point, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.RemoveSoulWithEntity(soul, point, souls);

    /// <summary>The soul of a cell or of the piece in a source; several lie in a <see cref="MultiSoul"/>.</summary>
    public virtual PieceSoul? GetSoulAt(object point, Dictionary<object, PieceSoul>? souls = null) => m_soulKeeper.GetSoulAt(point, souls);

    /// <summary>Looks at the entries themselves, not into stacks.</summary>
    public virtual List<T> GetAllSoulsOfType<T>(Dictionary<object, PieceSoul>? souls = null) => m_soulKeeper.GetAllSoulsOfType<T>(souls);

    public virtual bool IsAnySoulWithTypeExists<T>(Dictionary<object, PieceSoul>? souls = null) => m_soulKeeper.IsAnySoulWithTypeExists<T>(souls);

    public virtual T? GetSoulAtByType<T>(object point, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        m_soulKeeper.GetSoulAtByType<T>(point, souls);

    public virtual T? GetSoulAtByTypeForEntity<T>(object point, GameBoardEntity entity, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        m_soulKeeper.GetSoulAtByTypeForEntity<T>(point, entity, souls);

    public virtual List<PieceSoul> GetSoulsForEntity(object point, GameBoardEntity entity, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.GetSoulsForEntity(point, entity, souls);

    public virtual bool MoveSoulsAndEntity(GameBoardEntity entity, object target, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.MoveSoulsAndEntity(entity, target, souls);

    public virtual GameBoardEntity RegisterGameBoardEntity(object point, int layerIndex) => m_soulKeeper.RegisterGameBoardEntity(point, layerIndex);

    public virtual bool UnRegisterGameBoardEntity(GameBoardEntity entity) => m_soulKeeper.UnRegisterGameBoardEntity(entity);

    /// <summary>Several souls on one key lie in a stack, at most one of each class.</summary>
    public virtual bool AddSoul(object point, PieceSoul soul, Dictionary<object, PieceSoul>? souls = null) =>
        m_soulKeeper.AddSoul(point, soul, souls);

    /// <summary>Makes a soul that needs no definition.</summary>
    public virtual T CreateSoul<T>(CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null) where T : PieceSoul, new() =>
        m_soulKeeper.CreateSoul<T>(targetPoint, layer, souls);

    /// <summary>Makes the soul whose class the definition names. It works on a copy of the definition.</summary>
    public virtual T? CreateSoul<T>(Config.Container soulDef, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null) where T : PieceSoul =>
        m_soulKeeper.CreateSoul<T>(soulDef, targetPoint, layer, souls);

    /// <summary>Copies a soul to another cell, with all that belong to the same thing on the board.</summary>
    public virtual T? CreateSoulFromClone<T>(PieceSoul baseSoul, CellPoint currentPoint, CellPoint targetPoint, int layer, Dictionary<object, PieceSoul>? souls = null)
        where T : PieceSoul =>
        m_soulKeeper.CreateSoulFromClone<T>(baseSoul, currentPoint, targetPoint, layer, souls);

    public virtual List<T> GetLogicProcessesByType<T>(object point, Dictionary<object, PieceSoul>? souls = null) where T : class =>
        m_soulKeeper.GetLogicProcessesByType<T>(point, souls);

    public virtual List<T> GetAllLogicProcessesByType<T>(Dictionary<object, PieceSoul>? souls = null) where T : class =>
        m_soulKeeper.GetAllLogicProcessesByType<T>(souls);

    /// <summary>After a step: a cell without a piece has no piece's entity, and every soul has its number.</summary>
    public virtual void CheckGameBoardEntities() => m_soulKeeper.CheckGameBoardEntities();

    /// <summary>The souls on cells by their numbers.</summary>
    public static Dictionary<int, (CellPoint Point, PieceSoul Soul)> GetSoulsMapWithUids(Dictionary<object, PieceSoul> souls) =>
        SoulKeeper.GetSoulsMapWithUids(souls);

    /// <summary>The souls that were on cells before and are nowhere now.</summary>
    public static Dictionary<CellPoint, List<PieceSoul>> DiffSoulsMatrix(Dictionary<object, PieceSoul> prev, Dictionary<object, PieceSoul> current) =>
        SoulKeeper.DiffSoulsMatrix(prev, current);
}
