namespace TavinWendle;

// A goal is met: praise, its chest, a block for what grows, and the next goal.
public partial class SpecialEventViewController
{
    private const int OrderInFlight = 20;
    private const string RewardSource = "special_event_mission_completed";

    /// <param name="activeChestIndex">How many goals of the stage are met.</param>
    /// <param name="specialMission">The next goal; none when the stage is complete.</param>
    private IEnumerable<Wait> ProvideRewardAndChangeMissionAnimation(int activeChestIndex, Mission? specialMission)
    {
        int laid = activeChestIndex - 1;
        List<Price> rewards = SpecialEventsUtils.GetStageDataForEvent(Uid, SpecialEventsUtils.GetCurrentStage(Uid))?.GetRewardsForLevel(laid) ?? [];
        // With the goal itself: the game may end before the chest opens.
        m_targetUiObjectChests?.FillChest(rewards, RewardSource);
        bool isStageCompleted = m_eventDef!.IsCurrentStageCompleted(Uid);
        if (isStageCompleted)
        {
            m_eventDef.NextStage(Uid);
        }
        using (this.HoldInput())
        {
            yield return Wait.Seconds(1);
            WellDone.CreateAndShowCustom("Dialogs/DialogLevelCompleted/WellDoneEventGamePanelHost");
            yield return Wait.Seconds(1);
            bool isChestDone = m_targetUiObjectChests is null;
            SceneObject? from = (m_targetUiObjectChests?.OpenChest(rewards, () => isChestDone = true, 0, RewardSource)
                as SpecialEventRewardBoxViewController)?.ViewAnchor;
            yield return Wait.Until(() => isChestDone);
            foreach (Wait wait in LayBlock(StagedProgressBar.Items[laid], from))
            {
                yield return wait;
            }
            if (!isStageCompleted)
            {
                yield return Wait.Seconds(0.5f);
                bool isGoalRead = false;
                DialogLevelTarget.CreateAndShow(1.3f, [specialMission!], () => ChangeMission(specialMission!), () => isGoalRead = true);
                yield return Wait.Until(() => isGoalRead);
                m_targetUiObjectChests?.ActivateChest(activeChestIndex, true, 0.3f);
                m_isSubmissionChangeInProgress = false;
            }
        }
        if (isStageCompleted)
        {
            LoadNextStage();
        }
        else if (!LeadOnIfMet())
        {
            GameManager.Instance.GameBoard.CheckAndProcessSituationOnField();
        }
    }

    private void ChangeMission(Mission next)
    {
        RegisterActiveMission(next, isChangeMission: true, 3);
        m_targetUiObjectChests?.ChangeMission(next, true);
    }

    /// <summary>A block jumps out of the chest into its place.</summary>
    private IEnumerable<Wait> LayBlock(StagedProgressBarItem item, SceneObject? from)
    {
        const float FlightSeconds = 0.5f;
        item.UnActiveItem.Active = item.ActiveItem.Active = true;
        SceneObject block = item.ActiveItem;
        (Vector3 place, Vector3 size) = (block.Position, block.Scale);
        List<(Renderer Part, string Layer, int Order)> looks = [.. block.FindAll<Renderer>().Select(static part => (part, part.Layer, part.Order))];
        looks.ForEach(static look => (look.Part.Layer, look.Part.Order) = (Layers.Default, OrderInFlight));
        if (from.Exists())
        {
            block.Position = from!.Position with { Z = place.Z };
            block.Scale = from.WorldScale;
        }
        yield return Wait.Seconds(0.5f);
        block.JumpTo(place, 150, 1, FlightSeconds);
        block.ScaleTo(size, FlightSeconds);
        yield return Wait.Seconds(FlightSeconds);
        looks.ForEach(static look => (look.Part.Layer, look.Part.Order) = (look.Layer, look.Order));
        StagedProgressBar.UpdateProgress(StagedProgressBar.Items.IndexOf(item), m_eventDef!.CurrentMissions.Count, isAnimate: true, isForce: false);
        SpecialEventObjectViewAnchor.Punch(new Vector3(0.05f, -0.05f, 0), 0.4f, 2);
        GameSoundManager.PlayTargetCompleteEffect();
        yield return Wait.Seconds(0.3f);
    }

    /// <summary>The goal of the whole level hears it, and leads on.</summary>
    private void LoadNextStage()
    {
        Tweens.Kill(m_viewAnimationUid);
        UnRegisterActiveMission(0, isHideMissionView: true);
        EventDispatcher.Instance.Raise(new CompleteSpecialEventStage());
    }
}
