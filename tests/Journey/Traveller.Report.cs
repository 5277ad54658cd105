namespace TavinWendle.Journey;

// What he tells about his way.
public sealed partial class Traveller
{
    /// <summary>The window before him, or where he is without one.</summary>
    public static string Place => DevicePanel.Top is { } panel ? panel.GetType().Name
        : Dialog is DialogShop shop ? $"{shop.DialogType}"
        : Dialog is { } dialog ? dialog.GetType().Name
        : DialogRebuild.Open is { } bubble ? $"{bubble.Def.Mode}"
        : $"{ScenesManager.Instance.CurrentScene}";

    /// <summary>Where he is, and what he sees there.</summary>
    public string Report() => $"""
        {ScenesManager.Instance.CurrentScene}, level {(IsOnBoard ? LevelName : LevelsController.Instance.GetLastUnlockedLevelId())}, closed from {(IsOnMap ? MapController.GetFirstBlockedLevelId() : "")}
        dialogs: {string.Join(", ", DialogsController.Instance.GetDialogs<DialogBase>().Select(static one => $"{one.GetType().Name} {one.CurrentDialogState}"))}
        bubbles: {string.Join(" | ", Scene.FindAll<DialogRebuild>().Select(static one => $"{one.Def.Mode} of {one.Def.Owner?.Name}: {one.Title.Value}"))}
        lesson: {LessonByMouse.Lesson?.GetType().Name}
        input is held by {string.Join(", ", InputController.Instance.InputBlockers.Select(static one => one.Name))}
        {string.Join(' ', FsmController.Instance.FsmObjects.Select(static story => story.CurrentState))}
        """;

    /// <summary>He can go on, but it isn't right.</summary>
    private void Remark(string what)
    {
        string picture = Path.Combine(m_folder, $"remark{++Remarks}.png");
        Picture(picture);
        Tell($"!! {what} ({picture})");
    }

    private void Tell(string what) => m_tell($"{TimeSpan.FromSeconds(Clock.RealTime):h\\:mm\\:ss} {what}");
}
