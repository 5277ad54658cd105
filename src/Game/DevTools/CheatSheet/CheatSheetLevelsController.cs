/*
 * Moves the player to a typed or switched level and keeps the list of level rows in step with it.
 * Text becomes an id through TextToLevel and is judged by ValidateText; ApplyLevelChange then
 * locks or unlocks levels and rebuilds the rows. A click on a row arrives as a
 * CheatSheetLevelToggleClickEvent, which is answered by writing a level into the same field and
 * applying it in the same way. The handlers share m_lastLevel, so OnStarted has to fill it before
 * it calls Refresh.
 */
using System.Globalization;
using Config;

namespace TavinWendle;

/// <summary>Lets a developer stand at any level, with the stories of the map as far as that.</summary>
public sealed partial class CheatSheetLevelsController : Component
{
    internal static readonly Color Wrong = new(1, 0, 0, 1);

    /// <summary>
    /// Replaces the alpha of whichever colour the back gets, so the field stays about 0.6 opaque in
    /// all three states.
    /// </summary>
    private const float BackAlpha = 154 / 255f;

    /// <summary>
    /// Whole id of the level where the player stands. Refresh writes it into the field, so a new
    /// value must be stored before Refresh is called.
    /// </summary>
    private string m_lastLevel = "";

    [Required, Doc("The level, without its land.")] public TextField Input { get; set; } = null!;
    [Required, Doc("Names the land.")] public Text Caption { get; set; } = null!;
    [Required, Doc("Tells by its colour whether the level can be reached.")] public Image InputFieldBack { get; set; } = null!;
    [Required, Doc("A level with its stages.")] public SceneObject PanelLevelPrefab { get; set; } = null!;
    [Required, Doc("Takes the levels.")] public SceneObject PanelsHost { get; set; } = null!;

    private static LevelsControllerEngine Levels => LevelsController.Instance;

    private static int World => LevelUtils.GetWorldFromLevelId(Levels.GetFirstLevelIndex);

    public TextField GetInput() => Input;

    /// <summary>"7" is level 7 of this land. Only ids of other lands need their whole name.</summary>
    public static string TextToLevel(string txt)
    {
        // In land 2 "7" becomes "w2-7", while "w3-7" stays as it is. In land 1 the text is only
        // trimmed.
        txt = txt.Trim();
        return World < 2 || txt.StartsWith('w') ? txt : $"w{World}-{txt}";
    }

    /// <summary>Whether a level is meant. With <paramref name="clamp"/> it must be a plain number of the road.</summary>
    public static bool ValidateText(string val, bool clamp)
    {
        string written = LevelUtils.GetLevelIdWithoutWorld(val);
        string level = written;
        if (clamp)
        {
            // Empty text, letters, separators and numbers too big for an int all end here.
            if (!int.TryParse(written, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int number))
            {
                return false;
            }
            // The number is clamped and written out again, so the comparison below fails for
            // numbers off the road and for odd spellings. With levels 1 to 40, "50" turns into
            // "40" and "07" into "7", and neither equals what was written.
            level = Math.Clamp(number, Levels.GetFirstLevel().LevelNumber, Levels.GetLastLevel().LevelNumber).ToString(CultureInfo.InvariantCulture);
        }
        return written == level && Levels.Levels.ContainsKey(TextToLevel(level));
    }

    public bool IsCurrentTextInInputIsValid() => ValidateText(TextToLevel(Input.Value), clamp: false);

    /// <summary>White: here is the player. Green: there he can go. Red: there is no such level.</summary>
    public void UpdateInputColor()
    {
        // Existence is tested first, so the player's level is compared only with a real one. Both
        // sides pass through TextToLevel, which makes "7" and "w2-7" equal in land 2.
        Color color = !IsCurrentTextInInputIsValid() ? Wrong : TextToLevel(m_lastLevel) == TextToLevel(Input.Value) ? Color.White : new Color(0, 1, 0, 1);
        InputFieldBack.Color = color with { A = BackAlpha };
    }

    public void OnValueChanged()
    {
        Input.TextColor = int.TryParse(Input.Value.Trim(), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out _) ? Color.Black : Wrong;
        UpdateInputColor();
    }

    /// <summary>Shows all levels anew.</summary>
    public void Refresh()
    {
        foreach (PanelLevelController row in Scene.FindAll<PanelLevelController>())
        {
            row.Host.Destroy();
        }
        foreach (PanelBuildingController row in Scene.FindAll<PanelBuildingController>())
        {
            row.Host.Destroy();
        }
        Input.Value = LevelUtils.GetLevelIdWithoutWorld(m_lastLevel);
        // Levels that share a number are ordered by nesting, so one on the main road, with nesting
        // 0, comes before its side levels.
        foreach (LevelData level in Levels.Levels.Values.OrderBy(static level => level.LevelNumber).ThenBy(static level => level.NestingIndex))
        {
            PanelLevelController row = PanelLevelPrefab.Copy(PanelsHost).GetComponent<PanelLevelController>()!;
            // Must be set before Level, whose setter draws the row at once and reads IsSideQuest
            // for the switches and the indent.
            row.IsSideQuest = level.IsSide;
            row.Level = level.Id;
        }
    }

    public void OnBtnApplyClick() => ApplyLevelChange();

    /// <summary>Goes to the typed level. What is none changes nothing.</summary>
    public bool ApplyLevelChange()
    {
        string id = TextToLevel(Input.Value);
        if (!ValidateText(id, clamp: true))
        {
            TellRange();
            return false;
        }
        // ValidateText looks at the number without its land, so an id typed with another land's
        // prefix can pass it and still be no key here. The last level is taken then, and the field
        // is corrected to show it.
        if (!Levels.Levels.ContainsKey(id))
        {
            id = Levels.GetLastLevelIndex;
            Input.Value = LevelUtils.GetLevelIdWithoutWorld(id);
        }
        // Only a step back locks levels; the same level or a later one is unlocked. In land 1,
        // going from 9 to 5 calls LockLevelsFrom("5", 1), and going from 5 to 9 calls
        // UnlockLevel("9", 1).
        if (LevelUtils.CompareLevelsPositions(m_lastLevel, id, LevelComparsionResult.After))
        {
            Levels.LockLevelsFrom(id, 1);
        }
        else
        {
            Levels.UnlockLevel(id, 1);
        }
        // Stored before Refresh and UpdateInputColor, since both read it: the first fills the
        // field from it, the second turns the back white by it.
        m_lastLevel = id;
        EndHouseLessons();
        Refresh();
        Levels.UpdateFsmToCorrespondCurrentLevel();
        PlaceHero(Levels.Levels[id]);
        UpdateInputColor();
        return true;
    }

    /// <summary>All levels before the player's last one stand where this stage comes next.</summary>
    public static void ResetStageTo(int resetStage)
    {
        LevelData last = Levels.GetLastUnlockedLevel();
        // Stops short of the last unlocked level, which is left as it is. The null test ends the
        // walk if the branch runs out first.
        for (LevelData? level = Levels.GetFirstLevel(); level is not null && level != last; level = level.NextInBranch)
        {
            Levels.ResetStageTo(level.Id, resetStage);
        }
        string first = Levels.GetFirstLevelIndex;
        StandardDialogsFactory.ShowWithTitleMessageAndOk(
            "Reset Completed", $"All unlocked levels ({first} - {last.Prev?.Id ?? first}) are set on {resetStage}st stage.");
    }

    public void OnResetStageOne() => ResetStageTo(1);

    public void OnResetStageTwo() => ResetStageTo(2);

    public void OnResetStageThree() => ResetStageTo(3);

    protected override void OnStarted()
    {
        m_lastLevel = Levels.GetLastUnlockedLevelId();
        Caption.Value = $"Levels (World {World}):";
        Refresh();
        // Subscribed only after Refresh has filled the field, so the first colours come from the
        // direct call below.
        Input.Changed.Add(_ => OnValueChanged());
        OnValueChanged();
        this.Hear<CheatSheetLevelToggleClickEvent>(OnCheatSheetLevelToggleClickEvent);
    }

    private void OnCheatSheetLevelToggleClickEvent(CheatSheetLevelToggleClickEvent e)
    {
        // Switching off the first stage of a level behind the player brings him back to it: when
        // he stands at 7, switching off 4 leads to 4.
        if (!e.T1 && LevelUtils.CompareLevelsPositions(m_lastLevel, e.Level, LevelComparsionResult.After))
        {
            Input.Value = e.Level;
            ApplyLevelChange();
        }
        else if (e.T1 && e.Level == m_lastLevel)
        {
            // Winning the first stage where he stands moves him on. Without a next level the text
            // becomes something like "40_ERROR", which is no number, so ApplyLevelChange tells the
            // range and changes nothing.
            Input.Value = Levels.Levels[e.Level].Next?.Id ?? $"{Input.Value}_ERROR";
            ApplyLevelChange();
        }
        Input.Value = LevelUtils.GetLevelIdWithoutWorld(Input.Value);
    }

    /// <summary>
    /// Names the same bounds that ValidateText clamps to, along with the text that was refused.
    /// </summary>
    private void TellRange()
    {
        // The "с" of these keys is Cyrillic, here as in the texts.
        DialogMessageBox.CreateAndShow()
            .AddTitle(Translate("dialog.сheatSheet.error.title"))
            .SetMessage(Translate("dialog.сheatSheet.error.level.message")
                .Replace("{0}", Input.Value.Trim(), StringComparison.Ordinal)
                .Replace("{1}", $"{Levels.GetFirstLevel().LevelNumber}", StringComparison.Ordinal)
                .Replace("{2}", $"{Levels.GetLastLevel().LevelNumber}", StringComparison.Ordinal))
            .AddButton(new DialogButtonDef());
    }
}
