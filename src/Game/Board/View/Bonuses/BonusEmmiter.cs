namespace TavinWendle;

/// <summary>Throws the prizes of a cell into its surroundings, each to a place of its own.</summary>
public class BonusEmmiter : Component
{
    private const float MinOffsetInCells = 0.6f;
    private const float MaxOffsetInCells = 2.4f;
    private const int StepsCountForCell = 2;
    private const float Depth = -7;

    private GameBoardSettings m_gameBoardSettings = null!;
    private GameBoardRenderer m_gameBoardRenderer = null!;
    private float m_gameBoardLeftBorder;
    private float m_gameBoardRightBorder;

    private Vector2 CellSize => m_gameBoardSettings.SizeOfOneCell;

    private Vector2 Origin => new(Host.Position.X, Host.Position.Y);

    /// <summary>Measures the board.</summary>
    public void Init()
    {
        float left = m_gameBoardRenderer.GetCellPositionInUnits(default).X - (CellSize.X / 2) + Origin.X;
        m_gameBoardLeftBorder = left + (CellSize.X / 2);
        m_gameBoardRightBorder = left + (m_gameBoardSettings.FieldWidth * (int)CellSize.X) - (CellSize.X / 2);
    }

    public List<Bonus> DropBonus(CellPoint point, List<BonusDef> bonuses)
    {
        List<BonusAnimationDef> arcs = GenerateAnimationDefsForBonuses(point, bonuses);
        List<Bonus> dropped = [];
        for (int i = 0; i < bonuses.Count; i++)
        {
            BonusDef def = bonuses[i];
            dropped.Add(Bonus.Create(def.CurrencyType, def.Amount, GetTarget(def.CurrencyType), arcs[i], def));
        }
        return dropped;
    }

    /// <summary>Prizes from the lower half of the board land one row higher, the others one lower.</summary>
    public List<BonusAnimationDef> GenerateAnimationDefsForBonuses(CellPoint point, List<BonusDef> bonuses)
    {
        Vector2 origin = m_gameBoardRenderer.GetCellPositionInUnits(point) + Origin;
        List<float> offsets = GetOffsets(origin.X);
        bool isLowerHalf = point.y < (int)MathF.Ceiling(m_gameBoardSettings.FieldHeight * 0.5f);
        List<float> left = [.. offsets];
        List<BonusAnimationDef> arcs = [];
        for (int i = 0; i < bonuses.Count; i++)
        {
            if (left.Count == 0)
            {
                left.AddRange(offsets);
            }
            int index = i == 0 ? ChooseFirst(left) : RandomUtils.IntRangeRandom(0, left.Count);
            int offset = (int)left[index];
            left.RemoveAt(index);
            arcs.Add(new BonusAnimationDef(
                new Vector3(origin, Depth),
                RandomUtils.FloatRange(0.5f, 0.55f),
                origin + new Vector2(offset, isLowerHalf ? CellSize.Y : -CellSize.Y)));
        }
        return arcs;
    }

    /// <summary>Where a prize of that currency flies to.</summary>
    public SceneObject? GetTarget(CurrencyType currency)
    {
        if (currency is CurrencyType.VazaCrystal or CurrencyType.VazaSaw or CurrencyType.VazaJohn
            && Scene.FindAll<InventoryItem>().FirstOrDefault(item => item.CurrencyType == currency) is { } slot)
        {
            return slot.Host;
        }
        return Scene.Find<GamePlayTopPanelResourcesController>()?.GetResourceItemByCurrency(currency)?.Host
            ?? Scene.Find($"ResourcesItem{currency}");
    }

    protected override void OnStarted()
    {
        m_gameBoardSettings = GetComponent<GameBoardSettings>()!;
        m_gameBoardRenderer = GetComponent<GameBoardRenderer>()!;
        Init();
    }

    /// <summary>The ways to all half columns that are neither too near nor too far.</summary>
    private List<float> GetOffsets(float x)
    {
        List<float> offsets = [];
        for (float column = m_gameBoardLeftBorder; column <= m_gameBoardRightBorder; column += CellSize.X / StepsCountForCell)
        {
            float distance = MathF.Abs(column - (int)x);
            if (distance >= CellSize.X * MinOffsetInCells && distance <= CellSize.X * MaxOffsetInCells)
            {
                offsets.Add(column - x);
            }
        }
        return offsets.Count > 0 ? offsets : [0];
    }

    /// <summary>The nearest place on the right or on the left.</summary>
    private static int ChooseFirst(List<float> offsets)
    {
        offsets.Sort();
        if (!RandomUtils.Boolean())
        {
            return Math.Max(0, offsets.FindIndex(static offset => offset > 0));
        }
        return Math.Max(0, offsets.FindLastIndex(static offset => offset < 0));
    }
}
