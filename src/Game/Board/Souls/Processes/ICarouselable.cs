namespace TavinWendle;

/// <summary>One cell of a belt that carries what lies on it.</summary>
public interface ICarouselable
{
    CellPoint CurrentPoint { get; set; }

    CellPoint GetNextPoint();

    bool PerformMove(LogicProcessor logicProcessor, ICarouselable? root);

    int GetGroupId();

    List<ICarouselable> GetInputCarousels();

    List<ICarouselable> GetOutputCarousels();

    bool IsBlocked();
}

/// <summary>A soul that rides on a belt by itself.</summary>
public interface ICarouselMoveable;
