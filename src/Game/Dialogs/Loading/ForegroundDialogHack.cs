namespace TavinWendle;

/// <summary>Keeps its dialog above all others and open to touches, even while input is locked.</summary>
public sealed class ForegroundDialogHack : Component
{
    private DialogGeneric2? m_dlg;
    private EventSystem? m_eventSystem;

    protected override void OnStarted()
    {
        m_dlg = GetComponent<DialogGeneric2>();
        m_eventSystem = Scene.Tops.Select(static top => top.Find<EventSystem>(inactive: true)).FirstOrDefault(static found => found is not null);
    }

    protected override void OnLateFrame()
    {
        if (m_dlg.Exists())
        {
            DialogsController.Instance.MoveDialogToForeground(m_dlg);
        }
        if (m_eventSystem.Exists())
        {
            m_eventSystem.Host.Active = true;
        }
    }
}
