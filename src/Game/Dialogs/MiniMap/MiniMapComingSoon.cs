namespace TavinWendle;

/// <summary>The entry for worlds that nobody has seen yet. It is grey until the last story is told.</summary>
public sealed class MiniMapComingSoon : Component
{
    [Required, Doc("Frame around the entry.")] public SceneObject Highlight { get; set; } = null!;
    [Doc("Look before the last story is told.")] public Look LockMaterial { get; set; } = Look.Grey;

    public void ToggleHighlight(bool isEnabled)
    {
        if (isEnabled)
        {
            Host.Scale = new Vector3(1.05f);
        }
        else
        {
            Highlight.Active = false;
        }
    }

    public void OnClick() => StandardDialogsFactory.ShowWithTitleMessageAndOk(
        Translate("dlg.coming.soon.title"), Translate("dlg.coming.soon.message"));

    protected override void OnStarted()
    {
        FsmState end = MapUtils.GetLastMapInfo().FsmStateWhenStoryCompleted;
        if (Config.UserManager.Instance.GetValue(UMFields.FSM_STATE(end.GetObjectName())) != $"{end}")
        {
            foreach (Image image in Host.FindAll<Image>(inactive: true))
            {
                image.Look = LockMaterial;
            }
        }
    }
}
