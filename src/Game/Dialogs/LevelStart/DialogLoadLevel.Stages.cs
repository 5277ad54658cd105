/*
 * Builds each stage's board, goals and reward on its first choice and from then on only switches
 * them on and off. A tab's click goes through TabClick and ShowPreviewForStage to ShowStage, while
 * Initialize calls ShowStage directly, so a failure there ends in GiveUp. The arrays are indexed
 * by the stage's number, so slot 0 belongs to no stage. CreatePreviewHosts must have run before,
 * since the boards are built inside its copies.
 */
namespace TavinWendle;

// The stages: each gets its board, goals and reward when it is first chosen.
public partial class DialogLoadLevel
{
    private readonly SceneObject?[] m_preview = new SceneObject?[Places];
    private readonly SceneObject?[] m_previewHost = new SceneObject?[Places];
    private readonly SceneObject?[] m_targetHost = new SceneObject?[Places];
    private readonly SceneObject?[] m_rewardHost = new SceneObject?[Places];
    private readonly List<Mission>[] m_goals = [[], [], [], []];
    /// <summary>
    /// True only once board, goals and reward have all been made, so a stage that failed halfway is
    /// built again at the next choice.
    /// </summary>
    private readonly bool[] m_previewInitializationStatus = new bool[Places];

    public void TabClick(int stage)
    {
        if (stage != m_currentStage)
        {
            ShowPreviewForStage(stage);
        }
    }

    /// <summary>A stage that can't be read leaves the one that shows.</summary>
    public void ShowPreviewForStage(int index)
    {
        // ShowStage changes m_currentStage before it builds anything, so the old number has to be
        // kept here for the way back.
        int shown = m_currentStage;
        try
        {
            ShowStage(index);
        }
        catch (Exception error)
        {
            Log.Warning($"stage {index} of level {m_level} can't be shown: {error}");
            ShowStage(shown);
            StandardDialogsFactory.ShowError(Translate("load.level.dialog.error"));
        }
    }

    /// <summary>Draws the board together with the dialog.</summary>
    public void FixLayers(SceneObject preview) => ChangeLayer(preview, preview.CameraLayer);

    protected virtual void ChangeLayer(SceneObject root, int layer) => BoardPreview.DrawWith(DialogCanvas, root, layer);

    private void CreatePreviewHosts()
    {
        SceneObject template = ResourcesManager.Instance.Load<SceneObject>("Dialogs/DialogLoadLevel/DialogLoadLevelPreview")!;
        // Stages 1 to 3 fit into the four places; a higher count would run past the arrays.
        for (int stage = 1; stage <= m_stagesCount; stage++)
        {
            m_previewHost[stage] = template.Copy(PreviewHostAnchor);
            m_preview[stage] = m_previewHost[stage]!.Find<GameBoard>()!.Host;
        }
    }

    private void ShowStage(int index)
    {
        // This also hides a host that a failed build has left active.
        foreach (SceneObject? host in m_previewHost)
        {
            host?.Active = false;
        }
        // SetLevel asks again whether the stages are unlocked, and Stage then turns the number
        // into 1 if they aren't: index 3 becomes 1, and the first stage is shown.
        SetLevel(m_level, index);
        index = m_currentStage = Stage;
        if (!m_previewInitializationStatus[index])
        {
            // The board comes first, because CreateTarget takes its goals from the game manager,
            // which must know this stage by then.
            CreatePreview(index, m_level, index);
            CreateTarget(index);
            CreateReward(index);
            m_previewInitializationStatus[index] = true;
        }
        m_previewHost[index]!.Active = true;
        StageSign?.Value = StageWords.Find(m_level, index, m_isStagesUnlocked ? m_stagesCount : 1);
        for (int stage = 1; stage <= m_stagesCount; stage++)
        {
            m_tabs[stage]?.ToggleActive(stage == index);
            m_targetHost[stage]?.Active = stage == index;
            m_rewardHost[stage]?.Active = stage == index;
        }
    }

    private void CreateTarget(int index)
    {
        m_goals[index] = GameManager.Instance.MissionController.GetAllMissionsWithFilter(null);
        m_targetHost[index] = CreatePanel("DialogLoadLevelTarget", TargetHostAnchor);
        m_targetHost[index]!.Find<DialogLoadLevelTarget>()!.Init(m_goals[index]);
    }

    private void CreateReward(int index)
    {
        m_rewardHost[index] = CreatePanel("DialogLoadLevelReward", RewardHostAnchor);
        m_rewardHost[index]!.Find<DialogLoadLevelReward>()!.Init(Levels.GetActualRewardsForLevel(m_level, m_currentStage));
    }

    private static SceneObject CreatePanel(string template, SceneObject anchor) =>
        ResourcesManager.Instance.Load<SceneObject>("Dialogs/DialogLoadLevel/" + template)!.Copy(anchor);

    private void CreatePreview(int index, string level, int stage)
    {
        SceneObject preview = m_preview[index]!;
        BoardPreview.Build(m_previewHost[index]!, preview, board => board.LoadFromResources(LevelUtils.GetLevelFileName(level, stage)));
        // For a board built before the dialog is on screen, StartShowAnimation sets the layers;
        // one built later needs it done here.
        if (IsOnScreen)
        {
            FixLayers(preview);
            if (preview.GetComponent<GameBoardLevel>()!.LevelConfig.BlackKnightDef is not null)
            {
                Run(FixLayersLater(preview));
            }
        }
    }

    // The knight's tower comes at the end of the frame.
    private IEnumerable<Wait> FixLayersLater(SceneObject preview)
    {
        yield return Wait.EndOfFrame;
        FixLayers(preview);
    }
}
