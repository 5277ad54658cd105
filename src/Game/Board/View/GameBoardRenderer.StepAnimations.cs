namespace TavinWendle;

// How the records of the rules themselves are shown.
public partial class GameBoardRenderer
{
    private const float SecondsToFadeIn = 0.1f;

    /// <summary>Lets a piece pop up.</summary>
    public void PiecePunchAnimation(Piece piece, CellPoint point, float delay, float duration, Vector3 targetScale) =>
        Tweens.Sequence().Delay(delay).Then(() =>
        {
            if (!piece.Exists())
            {
                return;
            }
            CascadeOpacity.AnimateSpritesAndUi(piece.Host, 1, SecondsToFadeIn, null, Ease.Linear);
            piece.Host.ScaleTo(targetScale, duration).Ease(Ease.OutElastic);
            if (piece.Grounded)
            {
                AddFilledCell(point, animated: true);
            }
        });

    /// <summary>Takes a piece off the board with a pop.</summary>
    public void RemovePieceFromBoardAnimated(CellPoint point, float delay, Action? onComplete)
    {
    }

    private void AnimateMatch(GameBoardAnimationMatch anim)
    {
    }

    private void Animate(GameBoardAnimationSpawn anim)
    {
    }

    private void Animate(GameBoardAnimationUpgrade anim)
    {
    }

    private void Animate(GameBoardAnimationUseHelicopter anim)
    {
    }

    private void Animate(GameBoardAnimationUseCrystal anim)
    {
    }

    private void Animate(GameBoardAnimationSaw anim)
    {
    }

    private void Animate(GameBoardAnimationWalk anim)
    {
    }

    private void Animate(GameBoardAnimationTeleport anim)
    {
    }
}
