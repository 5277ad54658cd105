namespace TavinWendle;

public interface ICellBlockProcess
{
    bool IsCellBlocked(PieceType placePieceType);
}

public interface ICellMatchProcess
{
    bool IsCellCanBeInMatch(PieceType matchPieceType);
}

public interface ISawUsable
{
    bool IsCanUseSaw();

    bool ApplySaw(LogicProcessor logicProcessor, CellPoint dropPoint);
}

public interface ITouchListenerProcess
{
    /// <summary>True when the tap is used up.</summary>
    bool OnTap(CellPoint point);
}

/// <summary>A soul that goals count under its family.</summary>
public interface IMasterSoul
{
    GameBoardEntityType EntityType { get; }
}

public interface IHintable
{
    string GetHintId();
}
