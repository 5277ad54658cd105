namespace TavinWendle;

// What a dialog speaks of stays bright.
public abstract partial class DialogGeneric2
{
    /// <summary>So long the sheet that dims the rest takes to fade.</summary>
    private const float SecondsToBrighten = 0.2f;

    /// <summary>The sheet lies below all dialogs, if none has one of its own.</summary>
    private const int OverSheet = 22;

    private IDisposable? m_light;

    /// <summary>Shows these things over all that the dialog dims, until it has left.</summary>
    public void ShineOn(params SceneObject[] things) => Later(0, () => Perform(Shine(things)));

    private IEnumerable<Wait> Shine(SceneObject[] things)
    {
        if (!IsOnScreen)
        {
            yield return Wait.Until(() => IsOnScreen);
        }
        m_light = UntilGone(new Spotlight(IgnoreShadow ? DialogCanvas.Order + 1 : OverSheet, things).Dispose);
    }

    private void EndLight()
    {
        if (m_light is { } light)
        {
            Later(SecondsToBrighten, light.Dispose);
        }
    }
}
