namespace TavinWendle;

/// <summary>The one question about what the game may note down. It waits until the main screen can carry it.</summary>
public sealed class ConsentPanel : DevicePanel
{
    private const string TemplateName = "ConsentPanel";
    private const float CheckSeconds = 0.2f;

    private Action<bool>? m_onAnswer;

    public static void Ask(Action<bool> onAnswer)
    {
        object check = UniqueAnimationId.Get();
        Tweens.Sequence(check).Then(() =>
        {
            bool isCovered = Scene.Find<QvnAgeGate>() is { AgeGatePanel.Active: true } || SceneTransition.Instanse is { Panel.IsActive: true };
            // The hero and the buttons come in first.
            bool isMoving = Scene.Find<MainScreenController>()?.Host.FindAll<ClipPlayer>().Any(static entrance => entrance.IsPlaying) != false;
            if (ScenesManager.Instance.CurrentScene == Scenes.Main && !isCovered && !isMoving && Library.Current.Template(TemplateName) is { } template)
            {
                Tweens.Kill(check);
                template.Copy().GetComponent<ConsentPanel>()!.m_onAnswer = onAnswer;
            }
        }).Delay(CheckSeconds).Loops(Tween.Endless);
    }

    public void OnAccept() => Answer(true);

    public void OnDecline() => Answer(false);

    public override void OnBackKey() => OnDecline();

    private void Answer(bool isAccepted)
    {
        Leave();
        m_onAnswer?.Invoke(isAccepted);
        m_onAnswer = null;
    }
}
