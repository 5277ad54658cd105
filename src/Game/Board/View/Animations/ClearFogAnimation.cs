/*
 * Swells and fades out the fog of the given cells within one second, taking each fog off the board
 * first and destroying its picture at the end.
 */
namespace TavinWendle;

/// <summary>The fog over some cells puffs away.</summary>
public class GameBoardClearFogAnimation : GameBoardAnimation, IGameBoardAnimation
{
    private const float Seconds = 1;
    private const float Swollen = 1.3f;

    public virtual void Animate(GameBoardRenderer context)
    {
        GameBoardClearFogAnimationData data = (GameBoardClearFogAnimationData)AnimationData!;
        foreach (CellPoint point in data.Points)
        {
            if (context.RemoveModifierFromBoard(CellModifierType.FogOfWar, point, destroy: false) is { } fog)
            {
                PuffAway(context, fog);
            }
        }
        GameSoundManager.PlayCloudsFadeOutEffect();
        // The callback takes the place of Finish, which is not called here in that case.
        if (data.CustomOnCompleteCallback is { } onComplete)
        {
            context.After(Seconds, onComplete);
        }
        else
        {
            context.Finish(this, Seconds);
        }
    }

    private static void PuffAway(GameBoardRenderer context, CellModifier fog)
    {
        fog.Host.ScaleTo(Swollen, Seconds).Ease(Ease.OutCirc);
        CascadeOpacity.AnimateSprite(fog.Host, 0, Seconds, null, Ease.OutCubic, includeInactive: false);
        Tweens.After(Seconds, () =>
        {
            // In that second the fog or the whole board may have gone, so both are checked before
            // destroying.
            if (fog.Exists() && context.Exists())
            {
                context.DestroyGameBoardElement(fog.Host);
            }
        });
    }
}
