namespace TavinWendle;

/// <summary>One achievement in the list.</summary>
public sealed class AchievementRow : Component
{
    [Doc("Its name.")] public string Uid { get; set; } = "";
    [Required, Doc("What it is called.")] public Text Title { get; set; } = null!;
    [Required, Doc("What is to be done.")] public Text Message { get; set; } = null!;
    [Required, Doc("How much of it is done.")] public Image Bar { get; set; } = null!;
    [Required, Doc("The same in numbers.")] public Text Count { get; set; } = null!;
    [Required, Doc("Shown when all is done.")] public SceneObject Done { get; set; } = null!;

    protected override void OnStarted()
    {
        int target = GameData.Instanse.AchievementsData.GetDefByUid(Uid)!.Points;
        int done = Math.Min(Config.UserManager.Instance.GetValue(UMFields.ACHIEVEMENTS_PROGRESS_PATH(Uid), 0), target);
        Title.Value = Translate($"achievement.{Uid}.title");
        Message.Value = Translate($"achievement.{Uid}.message");
        Bar.Fill = done / (float)target;
        Count.Value = $"{done}/{target}";
        Done.Active = done == target;
    }
}

/// <summary>The list of achievements. It lies over everything until it is closed.</summary>
public sealed class AchievementsPanel : DevicePanel
{
    private const string TemplateName = "AchievementsPanel";

    public static void Show() => Library.Current.Template(TemplateName)?.Copy();

    public void OnButtonClose()
    {
        GameSoundManager.PlayButtonClickEffect();
        Leave();
    }

    public override void OnBackKey() => OnButtonClose();
}
