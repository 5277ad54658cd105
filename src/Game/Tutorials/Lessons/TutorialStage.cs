namespace TavinWendle;

/// <summary>
/// Explains the stages of a level when the player first meets them: Tavin points at the second one, opens it and shows
/// what it pays.
/// </summary>
public sealed class TutorialStage
{
    private const float FadeSeconds = 0.7f;
    private const float AwayFromStage = 14;
    private const float AwayFromReward = 10;
    private const float ScaleAtReward = 1.8f;
    private const float BesideWord = 0.08f;

    private TutorialArrow? m_arrow;
    private Canvas? m_canvas;

    public TutorialStage(SceneObject parent, SceneObject target, SceneObject target2)
    {
        // In a wide window the dialog is on the right, and his bubble would cover the stages.
        TextBober bubble = TextBober.CreateAndShow(Translate("bober.level.stage.text.1"))
            .SetTypeBoberAndUpdateTexture(TextBoberEnum.Stage).SetDirection(BoardCamera.IsWide ? Direction.Right : Direction.Left);
        // The level's window stays bright.
        DialogsController.Instance.ReplaseParentShadow(1);
        bubble.AddCallbackOnEvent(DialogState.EndShowAnimation, () =>
        {
            ShowArrow(parent, target, bubble.DialogCanvas, Direction.Left, AwayFromStage);
        }).AddCallbackOnEvent(DialogState.StartHideAnimation, () =>
        {
            Scene.Find<DialogLoadLevel>()?.TabClick(2);
            Config.UserManager.Instance.SetValue(UMFields.IS_TUTORIAL_STAGE_COMPLETED, true);
            m_arrow.OrNone()?.Hide(FadeSeconds, 0);
            m_canvas.OrNone()?.Order = 1;
        }).AddCallbackOnEvent(DialogState.EndHideAnimation, () =>
        {
            if (Scene.Find<DialogLoadLevel>() is { } dialog)
            {
                ShowArrow(parent, target2, dialog.DialogCanvas, Direction.Down, AwayFromReward);
                m_arrow!.Host.Scale = new Vector3(ScaleAtReward);
                dialog.SetCallbackOnEvent(DialogState.StartHideAnimation, () => m_arrow.OrNone()?.Hide(FadeSeconds, 0));
            }
        });
    }

    /// <summary>The arrow lies on the left of what it points at, or below it.</summary>
    private void ShowArrow(SceneObject parent, SceneObject target, Canvas behind, Direction side, float away)
    {
        Corners corners = target.Rect!.WorldCorners();
        bool isLeft = side == Direction.Left;
        // Below the reward is the button that begins the level. Its word stays free.
        Vector3 edge = Vector3.Lerp(corners.BottomLeft, isLeft ? corners.TopLeft : corners.BottomRight, isLeft ? 0.5f : BesideWord);
        m_arrow = TutorialArrow.CreateAndShow(Direction.Up, edge, new Vector2(0, -away), parent);
        m_arrow.Host.Rotation = new Vector3(0, 0, isLeft ? -90 : 0);
        m_canvas = m_arrow.Host.Add<Canvas>();
        m_canvas.SortsItself = true;
        m_canvas.Layer = behind.Layer;
        m_canvas.Order = behind.Order + 1;
        m_canvas.TakesPointer = false;
    }
}
