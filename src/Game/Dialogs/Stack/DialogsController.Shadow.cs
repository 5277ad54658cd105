namespace TavinWendle;

// One sheet dims everything below the top dialog, as long as any dialog wants that.
public sealed partial class DialogsController
{
    private readonly DialogShadow m_shadow = new();

    /// <summary>The last dialog is gone, and its sheet fades.</summary>
    public bool IsBrightening => m_dialogStack.Count == 0 && m_shadow.Exists;

    /// <summary>A dialog is open, and what lies below it is dark.</summary>
    public bool IsDimming => m_dialogStack.Count > 0 && m_shadow.Exists;

    /// <summary>Dims what lies below the dialog that is so many places below the top.</summary>
    public void ReplaseParentShadow(int index)
    {
        if (m_dialogStack.Count >= 2 && index >= 0 && index < m_dialogStack.Count)
        {
            PlaceShadow("ReplaseParentShadow", index);
        }
    }

    /// <summary>A dialog begins to show inside the call that makes it, before its opener can say that nothing is to be dimmed.</summary>
    internal void DropNeedlessShadow()
    {
        if (m_shadow.Exists && m_dialogStack.Count > 0 && m_dialogStack.TrueForAll(static one => one.IgnoreShadow))
        {
            m_shadow.Drop();
        }
    }

    private void UpdateShadow(DialogState state)
    {
        int counted = m_dialogStack.Count(static one => !one.IgnoreShadow);
        if (counted == 0 && state == DialogState.EndHideAnimation)
        {
            // There is none if no dialog wanted one, or it never came to show.
            if (m_shadow.Exists)
            {
                m_shadow.FadeOut();
            }
        }
        else if (counted > 0 && state == DialogState.StartShowAnimation)
        {
            m_shadow.Create(CloseByTapBeside);
            PlaceShadow("CreateShadow");
        }
        else if (state == DialogState.EndHideAnimation && m_shadow.Exists)
        {
            // There is none yet if one dialog went unseen and the next one is still to come.
            PlaceShadow("CreateShadow");
        }
    }

    private void PlaceShadow(string operation, int fromTop = 0)
    {
        int index = m_dialogStack.Count - 1 - fromTop;
        if (index < 0)
        {
            Log.Error($"DialogsController::{operation}() handled nullref exception: lastDialog == null");
        }
        else if (!m_shadow.Exists)
        {
            Log.Error($"DialogsController::{operation}() handled nullref exception: m_gameShadow == null");
        }
        else
        {
            m_shadow.PlaceBelow(m_dialogStack[index], m_dialogStack.Take(index + 1));
        }
    }
}
