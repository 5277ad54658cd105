namespace TavinWendle;

// What the widget does when something lands on it, and its icon, by whose name some flights find it.
public partial class TargetUIObject
{
    private const float SecondsOfBar = 0.5f;
    private const float SecondsOfDone = 0.3f;
    private const float SecondsBeforeBar = 0.3f;

    private bool m_isBulbInProgress;

    public void UpdateIcon()
    {
        if (GetCurrentMission() is not { } mission || Ico is not { } ico)
        {
            return;
        }
        (string name, string? icon) = mission.MissionType switch
        {
            MissionName.Collect => ($"ResourcesItem{mission.NamePart(1)}", GameBoardCommonMissionView.IconOf(mission)),
            MissionName.Score => ("MissionTargetIco_Score", null),
            _ => ($"MissionTargetIco_{mission.MissionType}", GameBoardCommonMissionView.IconOf(mission)),
        };
        if (icon is not null)
        {
            (ico.GetComponent<ImageLoader>() ?? ico.Host.Add<ImageLoader>()).TexturePath = icon;
        }
        ico.Host.Name = name;
    }

    /// <summary>Two red pulses of the number.</summary>
    public virtual void BulbMoveLimit(bool isActive)
    {
        if (!isActive || m_isBulbInProgress)
        {
            return;
        }
        m_isBulbInProgress = true;
        Tweens.Sequence()
            .Then(() => Text.Color = new Color(1, 0, 0, 1))
            .Then(Text.Host.ScaleTo(1.6f, 0.15f))
            .Then(Text.Host.ScaleTo(1, 0.25f))
            .Then(() => Text.Color = Color.White)
            .Then(() => m_isBulbInProgress = false)
            .Loops(2);
    }

    protected virtual void BounceIconLegacy(int currentValue, int targetValue)
    {
    }

    private void OnHighlightLevelTargetEvent(HighlightLevelTargetEvent e)
    {
        if (GetCurrentMission() is not { } mission || (e.CurrentMission is { } meant && meant != mission))
        {
            return;
        }
        if (e.MissionName == MissionName && !e.IsAlreadyCompleted && Ico is not null)
        {
            Pulse(e, mission);
        }
        if (e.MissionName != MissionName.None && e.MissionName != mission.MissionType)
        {
            return;
        }
        switch (mission.MissionType)
        {
            case MissionName.Score:
                // Behind a cheer a score comes later than that of the next merge, and then changes nothing.
                bool isOnItsWay = e.Amount > 0 && mission.CurrentValue < mission.TargetValue;
                int landed = isOnItsWay ? Math.Min(Math.Max(e.Amount, m_prevCurrentValue), mission.CurrentValue) : mission.CurrentValue;
                UpdateProgressBar(landed, mission.TargetValue, true, 0);
                break;
            case not (MissionName.MovesLimit or MissionName.InfiniteGameEnergy):
                UpdateProgressBar(mission.CurrentValue, mission.TargetValue, true, SecondsBeforeBar);
                break;
        }
    }

    private void Pulse(HighlightLevelTargetEvent e, Mission mission)
    {
        if (e.MissionName == MissionName.Collect && e.MissionItem is CurrencyType currency)
        {
            if (mission.NamePart(1) != currency.ToString())
            {
                return;
            }
            EarnPopup.Create(CurrencyType.Unknown, e.Amount, Ico!.Host.Position);
        }
        Tweens.Sequence().Then(Ico!.Host.ScaleTo(1.3f, 0.1f)).Then(Ico.Host.ScaleTo(1, 0.2f));
    }

    /// <summary>Moves count at once: nothing flies for them.</summary>
    private void OnMissionUpdatedEvent(MissionUpdatedEvent e)
    {
        if (MissionName != MissionName.MovesLimit || e.CurrentMission?.Name != nameof(MissionName.MovesLimit))
        {
            return;
        }
        int value = e.CurrentMission.CurrentValue + MissionManualOffset;
        int shown = MissionManualOffset < 0 ? Math.Max(0, value) : value;
        BounceIconLegacy(m_prevCurrentValue, shown);
        UpdateText($"{shown}");
        BulbMoveLimit(e.IsEnabled);
    }
}
