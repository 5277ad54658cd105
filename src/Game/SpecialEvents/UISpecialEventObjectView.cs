namespace TavinWendle;

/// <summary>The picture of one stage in a dialog, with its number.</summary>
public class UISpecialEventObjectView : Component
{
    [Required, Doc("Holds the picture.")] public SceneObject ViewAnchor { get; set; } = null!;
    [Doc("Says which stage it is, and of how many.")] public Text? StageLabel { get; set; }
    [Doc("Stands between this stage and the next.")] public SceneObject? DelimeterView { get; set; }

    /// <param name="maxStage">Below 0, the stage is not numbered.</param>
    public virtual void LoadEventObject(string eventUid, int stage, int maxStage, bool isDisabled)
    {
        SceneObject? icon = SpecialEventsUtils.CreateEventObjectIcon(eventUid, stage, ViewAnchor);
        if (maxStage >= 0 && stage > maxStage)
        {
            DelimeterView?.Active = false;
        }
        StageLabel?.Value = maxStage < 0 ? "" : $"{Translate("label.stage")} {stage + 1}/{maxStage + 1}";
        if (icon?.GetComponent<SpecialEventObjectView>() is { } view)
        {
            view.SetViewState(!isDisabled);
            if (isDisabled)
            {
                view.SetAlphaForUnActiveState(0.5f);
            }
        }
    }
}
