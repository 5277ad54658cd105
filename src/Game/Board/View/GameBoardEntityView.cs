namespace TavinWendle;

/// <summary>Shows a soul that lives on a cell.</summary>
public class GameBoardEntityView : Component
{
    /// <summary>The view was taken for this soul.</summary>
    public virtual void Create(PieceSoul soul) { }

    /// <summary>The board is about to forget the view.</summary>
    public virtual void Remove(PieceSoul soul) { }
}
