namespace TavinWendle;

/// <summary>
/// The logic state that lives on a cell, or on a piece, beside the piece type. Its definition is shared by all its
/// clones; what a class keeps outside the definition travels by <see cref="Clone"/>.
/// </summary>
public class PieceSoul : ICloneable, ILogicProcessBuilder, Config.INamedInConfigs
{
    private const float DepthOfOneLayer = -6;

    private int? m_uid;

    public Config.Container? Def { get; set; }

    public GameBoardEntity Entity { get; set; } = new();

    public Type CurrentType => GetType();

    public string Id => GenerateUid(this, Entity.DefaultPoint);

    /// <summary>Tells a soul from all others of its board; its clones share it.</summary>
    public int Uid
    {
        get
        {
            m_uid ??= Def is not null && Def.IsValueExists("soulUid")
                ? Def.GetValue<int>("soulUid")
                : GameManager.Instance.GameBoard.GetNextUniqueEntityId();
            return m_uid.Value;
        }
        set
        {
            Def?.SetValue("soulUid", value);
            m_uid = value;
        }
    }

    public bool IsMovedByJohn => IsHasType<JohnPieceSoul>();

    public bool IsUseBoosterClonePiece => IsHasType<BoosterClonePieceSoul>();

    public virtual SoulDependency Dependency => SoulDependency.Independence;

    /// <summary>Called once when the soul enters a board.</summary>
    public virtual void Create(GameBoard gameBoard, object atPoint) => Uid = gameBoard.GetNextUniqueEntityId();

    public virtual PieceSoul Clone() => CloneAs(new PieceSoul());

    object ICloneable.Clone() => Clone();

    /// <summary>Without an entity the soul keeps the unregistered one it was made with.</summary>
    public virtual void Init(Config.Container? def, GameBoardEntity? entity)
    {
        Def = def;
        Entity = entity ?? Entity;
    }

    public virtual bool IsHasType<T>() => this is T;

    public virtual T? GetSoulForType<T>() where T : class => this as T;

    public virtual List<PieceSoul> GetSoulsList() => [this];

    public virtual bool IsHasSoul(PieceSoul soul) => ReferenceEquals(this, soul);

    public virtual void CreateGraphicsForPiece(Piece? piece)
    {
    }

    public virtual bool IsHasDependency(SoulDependency dependency) => (Dependency & dependency) == dependency;

    public virtual List<T> GetLogicProcessesByType<T>() where T : class => GetLogicProcess() is T process ? [process] : [];

    public virtual ILogicProcess? GetLogicProcess() => null;

    public virtual int GetLayerIndex() => Def?.GetValue("layerIndex", 0) ?? 0;

    public virtual void SetLayerIndex(int layerIndex) => Def?.SetValue("layerIndex", layerIndex);

    /// <summary>The definition with all that a saved level needs, also what the soul keeps outside of it.</summary>
    public virtual Config.Container? GetDefForSave() => Def;

    /// <summary>The resource path of the view of a soul that is drawn on its cell.</summary>
    public virtual string? GetSoulGraphicsUid() => null;

    /// <summary>Called after a soul was made while the level runs.</summary>
    public virtual void Reset()
    {
    }

    public virtual float GetZPosition(CellPoint point) =>
        GameManager.Instance.GameBoardRenderer.GetZOrderForCell(point) + (GetLayerIndex() * DepthOfOneLayer);

    public static string GenerateUid(PieceSoul soul, object point) => $"{soul.GetType().Name}{point}_{soul.GetLayerIndex()}";

    /// <summary>Souls of one class are equal, whatever their state: a key holds one soul of each class.</summary>
    public override bool Equals(object? other) => other is not null && other.GetType() == GetType();

    public override int GetHashCode() => GetType().GetHashCode();

    public override string ToString() => $"[Soul: {GetType().Name}] -> {Entity.Uid}";

    protected T CloneAs<T>(T copy) where T : PieceSoul
    {
        copy.Init(Def, Entity);
        return copy;
    }
}
