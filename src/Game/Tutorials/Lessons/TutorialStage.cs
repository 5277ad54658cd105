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
    private const float BesideLogin = -5;
    private const float RoomForArrow = 92;

    private TutorialArrow? m_arrow;
    private Canvas? m_canvas;

    public TutorialStage(SceneObject parent, SceneObject target, SceneObject target2)
    {
        // In a wide window the dialog is on the right, and his bubble would cover the stages.
        TextBober bubble = TextBober.CreateAndShow(Translate("bober.level.stage.text.1"))
            .SetTypeBoberAndUpdateTexture(TextBoberEnum.Stage).SetDirection(BoardCamera.IsWide ? Direction.Right : Direction.Left);
        DialogsController.Instance.ReplaseParentShadow(1);
        bubble.BrightWindow = Scene.Find<DialogLoadLevel>();
        bubble.AddCallbackOnEvent(DialogState.EndShowAnimation, () =>
        {
            Corners stage = target.Rect!.WorldCorners();
            ShowArrow(parent, Vector3.Lerp(stage.BottomLeft, stage.TopLeft, 0.5f), AwayFromStage, bubble.DialogCanvas);
            m_arrow!.Host.Rotation = new Vector3(0, 0, -90);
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
                // Below the reward are the buttons for the login and the level. The arrow stands between them.
                Vector3 belowReward = target2.Rect!.WorldCorners().BottomLeft with { X = dialog.SocialPanelHost.Position.X + BesideLogin };
                ShowArrow(parent, belowReward, AwayFromReward, dialog.DialogCanvas);
                m_arrow!.Host.Scale = new Vector3(ScaleAtReward);
                Scene.Find<DialogLoadLevelSocialPanel>()?.LeaveRoom(RoomForArrow);
                dialog.SetCallbackOnEvent(DialogState.StartHideAnimation, () => m_arrow.OrNone()?.Hide(FadeSeconds, 0));
            }
        });
    }

    private void ShowArrow(SceneObject parent, Vector3 tip, float away, Canvas behind)
    {
        m_arrow = TutorialArrow.CreateAndShow(Direction.Up, tip, new Vector2(0, -away), parent);
        m_canvas = m_arrow.Host.Add<Canvas>();
        m_canvas.SortsItself = true;
        m_canvas.Layer = behind.Layer;
        m_canvas.Order = behind.Order + 1;
        m_canvas.TakesPointer = false;
    }
}
