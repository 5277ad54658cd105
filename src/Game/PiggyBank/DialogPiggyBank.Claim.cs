namespace TavinWendle;

// The end of a run: the piggy is saved or robbed, and its coins are claimed with a tap.
public sealed partial class DialogPiggyBank
{
    private const int OrderOfCoins = 51;
    private const float SecondsToFade = 0.5f;

    public void OnShowComplete()
    {
        if (m_def.CurrentLevel == m_def.CachedPrevLevel || m_def.IsFailed)
        {
            CheckComplete();
            return;
        }
        Tweens.Kill(PlayerAvatar);
        PlayerAvatar.MoveLocalTo(GetPositionForTavin(m_def.CurrentLevel), SecondsOfWalk).Ease(Ease.InOutSine).Id(PlayerAvatar).OnEnd(() =>
        {
            PlayerAvatarAnimator.SetTrigger("Done");
            CheckComplete();
        });
        m_def.CachedPrevLevel = m_def.CurrentLevel;
    }

    public void CheckComplete()
    {
        if (m_def.IsCompleted)
        {
            Lock();
            Perform(ShowWin(), PlayerAvatar);
        }
        else if (m_def.IsFailed)
        {
            Lock();
            Perform(ShowLoss(), PlayerAvatar);
        }
        else
        {
            PlayerAvatarAnimator.SetTrigger(PlayerAvatar.LocalPosition.X >= EnemyAvatar.LocalPosition.X ? "Joy" : "Fear");
        }
    }

    /// <summary>Pays once; the coins fly to their counter.</summary>
    public void Claim()
    {
        if (!m_isReadyForClaim || Piggy.PiggyState is not (PiggyStateType.Win or PiggyStateType.Failed))
        {
            return;
        }
        bool isWin = Piggy.PiggyState == PiggyStateType.Win;
        int coins = Piggy.Exchange(isLoss: !m_def.IsCompleted);
        StillToCome.Add(CurrencyType.Coin, coins);
        CurrencyHelper.ShowWithout(CurrencyType.Coin, coins);
        AnalyticsEvents.SendPiggyClaim(isWin ? "win" : "fail", coins);
        Piggy.CompleteCurrent();
        PiggyScenarioAnimator.SetTrigger("Claim");
        // People don't fade with their canvas: they would stand over the map.
        RootCanvas.Host.Active = false;
        Tweens.Sequence()
            .Delay(0.2f)
            .Then(() => FlyCoins(coins))
            .Then(() => CascadeOpacity.AnimateSprite(Thieves, 0, SecondsToFade, null, Ease.Linear, includeInactive: false))
            .Then(FadeCanvas.FadeTo(0, SecondsToFade))
            .Delay(1)
            .OnEnd(() =>
            {
                RunningGame.Single<Walked>().CachedPrevLevel = 0;
                CloseDialog();
            });
    }

    private void Lock()
    {
        RootCanvas.Interactable = false;
        FadeCanvas.Host.Active = true;
        FadeCanvas.Alpha = TapToClaimView.Alpha = 0;
        m_isReadyForClaim = false;
        Tweens.Kill(PlayerAvatar);
    }

    private IEnumerable<Wait> ShowWin()
    {
        PiggyScenarioAnimator.SetTrigger("Complete");
        yield return Wait.Seconds(0.2f);
        GameSoundManager.PlayWinWelldoneEffect();
        PlayerAvatarAnimator.SetTrigger("Hide");
        Darken();
        yield return Wait.Seconds(1.5f);
        m_isReadyForClaim = true;
        TapToClaimView.FadeTo(1, 0.5f);
    }

    /// <summary>The last seconds run out, the thieves reach the piggy, and the rest is counted.</summary>
    private IEnumerable<Wait> ShowLoss()
    {
        PiggyTimerFormatter clock = new();
        for (int seconds = 2; seconds >= 0; seconds--)
        {
            yield return Wait.Seconds(0.6f);
            TimerViewController.TimerLabel.Value = clock.Get(TimeSpan.FromSeconds(seconds));
        }
        foreach (SceneObject anchor in SoldierFailedJumpAnchors)
        {
            GameSoundManager.PlaySoldierStepEffect();
            EnemyAvatar.JumpTo(anchor.Position, 20, 1, 0.3f).Ease(Ease.InOutSine);
            yield return Wait.Seconds(0.3f);
        }
        PiggyScenarioAnimator.SetTrigger("Failed");
        yield return Wait.Seconds(1);
        GameSoundManager.PlayCloudsFadeOutEffect();
        PlayerAvatarAnimator.SetTrigger("Hide");
        Darken();
        yield return Wait.Seconds(1.2f);
        GameSoundManager.PlayTargetSpawnEffect();
        yield return Wait.Seconds(1.8f);
        Tweens.Value(AnimatedCounterAmount, Piggy.GetCoinsAfterLosing(), 3, now => AnimatedCounterAmount = now).Id(PlayerAvatar);
        yield return Wait.Seconds(4);
        m_isReadyForClaim = true;
        TapToClaimView.FadeTo(1, 0.5f);
    }

    private void Darken()
    {
        Thieves.Active = m_def.IsFailed;
        RootCanvas.FadeTo(0, 0.5f);
        FadeCanvas.FadeTo(1, 0.5f);
    }

    private void FlyCoins(int paid)
    {
        if (ShopAnimationTarget.Instance?.GetTarget(CurrencyType.Coin) is not null)
        {
            RewardFlight.Create(new Price(CurrencyType.Coin, paid)).Start(PieceHost.Position, DialogCanvas.Layer, DialogCanvas.Order + OrderOfCoins, static () => { });
        }
    }
}
