namespace TavinWendle;

/// <summary>Makes one kind of structure: its piece, its souls, its entrance. The soul definitions are copied from a template.</summary>
public abstract class ComplexPieceFactoryBase : IComplexPieceFactory
{
    private Config.Container? m_baseContainer;

    protected static LogicProcessor LogicProcessor => GameManager.Instance.GameBoard.LogicProcessor;

    protected Config.Container BaseContainer => m_baseContainer ??= LoadTemplate();

    public virtual void Spawn(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
    {
        ProcessLogicMatrix(cellPoint, customParams);
        CreateSouls(cellPoint, customParams);
        CreateSpawnAnimation(cellPoint, customParams);
    }

    protected static bool IsSpawnedFromBox(Dictionary<ComplexPieceSpawnCustomParam, object>? customParams) =>
        customParams is not null && customParams.TryGetValue(ComplexPieceSpawnCustomParam.SpawnedFromBox, out object? value) && (bool)value;

    protected abstract Config.Container LoadTemplate();

    protected abstract void ProcessLogicMatrix(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams);

    protected abstract void CreateSpawnAnimation(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams);

    protected abstract void CreateSouls(CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams);

    /// <summary>Makes the soul that the template defines under the name of its class.</summary>
    protected T CreateSoulFromTemplate<T>(CellPoint cellPoint, int layer) where T : PieceSoul
    {
        Config.Container def = BaseContainer.GetValue<Config.Container>(typeof(T).Name).CloneContainer();
        def.SetValue("layerIndex", layer);
        return LogicProcessor.CreateSoul<T>(def, cellPoint, layer)!;
    }

    /// <summary>Queues the entrance of the structure whose main soul is a T.</summary>
    protected void QueueSpawnAnimation<T>(GameBoardAnimation animation, CellPoint cellPoint, Dictionary<ComplexPieceSpawnCustomParam, object>? customParams)
        where T : PieceSoul =>
        LogicProcessor.AddAnimationToQueue(animation.Init(new GameBoardComplexPieceSpawnAnimationData
        {
            Point = cellPoint,
            Soul = LogicProcessor.GetSoulAtByType<T>(cellPoint),
            IsSpawnedFromBox = IsSpawnedFromBox(customParams),
        }));
}
