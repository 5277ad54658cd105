namespace TavinWendle;

// The way to the counter.
public partial class Bonus
{
    private const float SizeOfArrival = 0.45f;
    private const float SecondsToFly = 0.5f;
    private const float SecondsToVanish = 0.25f;
    private const float SecondsBetween = 0.1f;
    private const float SizeOfTap = 88;

    public void FlyAndCollect()
    {
        if (m_isUsed)
        {
            return;
        }
        m_isUsed = true;
        Tweens.Kill(ANIMATION_JUMP_ID);
        Tweens.Kill(AUTOCOLLECT_ID);
        if (!this.Exists())
        {
            // Its level is over; the player keeps what he has won there.
            Collect();
            return;
        }
        if (Button.Host.Active || m_inView.Lasts(Sight.OfThing))
        {
            // He may have planned to tap it, even if it had yet to come to rest.
            Departures.Add(Rect.Around(Host.Position.AsVector2(), new Vector2(SizeOfTap)), m_secondsToNotice + (m_id * SecondsBetween));
        }
        Button.Host.Active = false;
        Animator?.Enabled = false;
        if (!FlyTarget.Exists())
        {
            EarnPopup.Create(CurrencyType, Amount, Host.Position);
            Shrink(SecondsToVanish);
            Collect();
            DestroyBonus();
            return;
        }
        ResourceItem? counter = FlyTarget.GetComponent<ResourceItem>();
        if (counter is { IsAutoShowHide: true })
        {
            counter.SetVisableState(true, true, 0.3f, 0, false, 0);
        }
        Tweens.Sequence()
            .Delay((m_id * SecondsBetween) + SecondsBetween)
            .Then(Fly)
            .Delay(SecondsToFly)
            .Then(() => Arrive(counter.OrNone()));
    }

    private void Fly()
    {
        if (!this.Exists() || !FlyTarget.Exists())
        {
            return;
        }
        Shrink(SecondsToFly);
        Host.MoveTo(FlyTarget.Position with { Z = Host.Position.Z }, SecondsToFly).Ease(Ease.InOutQuad);
        if (!m_def.Cargo && Amount >= 1)
        {
            EarnPopup.Create(CurrencyType, Amount, NewEarnPopup.FindFreePlace(Host.Position));
        }
    }

    private void Shrink(float seconds)
    {
        Host.ScaleTo(SizeOfArrival, seconds);
        Glow.FadeTo(0, seconds).Ease(Ease.InCubic);
        Picture.FadeTo(0, seconds).Ease(Ease.InCubic);
    }

    private void Arrive(ResourceItem? counter)
    {
        if (!this.Exists())
        {
            Collect();
            return;
        }
        if (counter is { IsAutoShowHide: true })
        {
            counter.SetVisableState(false, true, 0.5f, 2, false, 0);
        }
        Collect();
        EventDispatcher events = EventDispatcher.Instance;
        events.Raise(new BagBulbEvent { type = CurrencyType });
        events.Raise(new HighlightLevelTargetEvent { MissionName = MissionName.Collect, MissionItem = CurrencyType, Amount = m_def.Amount });
        if (FlyTarget.OrNone()?.FindParent<MissionView>() is { } goal)
        {
            goal.UpdateView(GameManager.Instance.GameBoardRenderer.MissionsGameBoardRenderer.GetMissionByMissionView(goal));
        }
        DestroyBonus();
    }
}
