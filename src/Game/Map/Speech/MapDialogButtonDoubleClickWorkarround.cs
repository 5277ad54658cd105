namespace TavinWendle;

/// <summary>Keeps the button of an object still while its bubble is open.</summary>
public sealed class MapDialogButtonDoubleClickWorkarround : Component
{
    private Button? m_button;

    [Doc("The object that speaks. Without a word the story that the button belongs to.")]
    public SceneObject? DialogOwner { get; set; }

    protected override void OnStarted()
    {
        this.Hear<ToggleMapDialogEvent>(OnToggleMapDialog);
        m_button = GetComponent<Button>();
        DialogOwner ??= Host.FindParent<MapFsmObject>()?.Host;
        if (DialogOwner is null)
        {
            Log.Error($"MapDialogButtonDoubleClickWorkarround: {Host.Parent?.Parent?.Name}: m_dialogOwner == null. Please fill the field!");
        }
    }

    private void OnToggleMapDialog(ToggleMapDialogEvent e)
    {
        if (e.Owner == DialogOwner)
        {
            m_button?.Interactable = !e.IsDialogVisible;
        }
    }
}
