namespace TavinWendle;

/// <summary>A proposal as a soul, with the cells whose pieces it would merge.</summary>
public class GameBoardFantomHintShowAnimationData : GameBoardAnimationData
{
    public PieceSoul? Soul { get; set; }

    public PieceType PieceType { get; set; }

    public CellPoint Point { get; set; }

    public List<CellPoint> AffectedPoints { get; set; } = [];
}

/// <summary>The ghost of the proposed piece comes onto the board.</summary>
public class GameBoardAnimationFantomHintShow : GameBoardAnimation, IGameBoardAnimation
{
    public virtual void Animate(GameBoardRenderer context)
    {
        if (AnimationData is GameBoardFantomHintShowAnimationData { Soul: { } soul } data)
        {
            context.AddSoulGraphics(data.Point, soul);
        }
        OnComplete(context, 0);
    }

    protected virtual void OnComplete(GameBoardRenderer context, float duration) => context.Finish(this, duration);
}
