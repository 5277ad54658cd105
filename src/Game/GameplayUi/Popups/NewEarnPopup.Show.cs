namespace TavinWendle;

// How a label enters, counts and leaves.
public sealed partial class NewEarnPopup
{
    private const string ScoreCounter = "ScorePrefab";
    private const float SecondsToFade = 0.7f;
    private const float ShareOfFadeThatIsSeen = 0.6f;
    private const float SecondsToShrink = 0.35f;
    private const float SecondsToFly = 0.8f;
    private const float Depth = -30;
    private const float MostSteps = 40;

    /// <summary>Counts up from 0, in at most 40 steps.</summary>
    public void UpdateTextDataWithAnimation(int rewardValue, float startDelay)
    {
        SetText("0");
        EarnPopupDef? def = m_def;
        float amount = rewardValue;
        float step = rewardValue > 0 ? MathF.Ceiling(amount / MostSteps) : 0;
        float pause = rewardValue > 0 ? step * (0.4f / amount * MostSteps) / amount : 0;
        float shown = 0;
        Later(startDelay, Tick);

        void Tick()
        {
            if (m_def != def)
            {
                return;
            }
            shown += step;
            SetText($"{Math.Min(rewardValue, (int)shown)}");
            if (shown < amount)
            {
                Later(pause, Tick);
            }
        }
    }

    private void Enter()
    {
        EarnPopupDef def = m_def!;
        Host.Scale = new Vector3(0.5f, 0.9f, 0);
        Host.ScaleTo(Vector3.One, MoveTime * 1.2f).Ease(Ease.OutElastic);
        Host.LocalPosition = new Vector3(m_place, Depth);
        FitShadow();
        Later(MoveTime * 0.2f, () =>
        {
            if (m_def != def)
            {
                return;
            }
            if (def.IsKomboMatch || def.IsSuperMatch)
            {
                Tweens.After(0.15f, () => ParticleFactory.Instance.Play(ParticleNames.StarsAmazing, Host.Position, true, false));
            }
            SpriteShadow.FadeTo(1, 0.1f);
            TextMesh.FadeTo(1, 0.1f);
            Sign.FadeTo(1, 0.1f);
            Host.MoveLocalTo(new Vector3(m_place.X, m_place.Y + Offset.Y, Depth), MoveTime).Ease(Ease.OutExpo).OnEnd(Leave);
        });
    }

    private void Leave()
    {
        if (m_def is null)
        {
            return;
        }
        if (Type == PopupType.Score && Scene.FindTagged(ScoreCounter) is { } counter)
        {
            FlyTo(counter, m_def.CurrentTotalScores);
            return;
        }
        TextMesh.FadeTo(0, SecondsToFade).Ease(Ease.Linear);
        SpriteShadow.FadeTo(0, SecondsToFade);
        Sign.FadeTo(0, SecondsToFade);
        Host.MoveLocalBy(new Vector3(0, 30, 0), SecondsToFade).Ease(Ease.OutSine);
        Later(SecondsToFade * ShareOfFadeThatIsSeen, () => m_isRead = true);
    }

    private void FlyTo(SceneObject counter, int total) => Later(0, () =>
    {
        if (!counter.Exists())
        {
            m_isRead = true;
            return;
        }
        ParticleFactory particles = ParticleFactory.Instance;
        if (particles.Play(ParticleNames.FlareBall, Host.Position, false, false) is { } ball)
        {
            ball.MoveTo(counter.Position, SecondsToFly).Ease(Ease.InExpo).OnEnd(() =>
            {
                if (ball.Exists())
                {
                    particles.Play(ParticleNames.FlareBallExplosion, ball.Position, true, false);
                    Pool.GiveBack(ball);
                }
                // A level that has begun anew has a counter of its own.
                if (counter.Exists())
                {
                    EventDispatcher.Instance.Raise(new HighlightLevelTargetEvent { MissionName = MissionName.Score, Amount = total });
                }
            });
            Tweens.After(0.05f, () => particles.Play(ParticleNames.AbsorbScore, ball.Position, true, false));
        }
        Host.ScaleTo(0, SecondsToShrink).Ease(Ease.InBack).OnEnd(() => m_isRead = true);
        SpriteShadow.FadeTo(0, SecondsToShrink);
    });

    /// <summary>A lesson may begin while the points still stand. Its bright place would cut them.</summary>
    private void RiseAboveDark()
    {
        Canvas? dark = (DialogsController.Instance.GetLastDialog() as TutorialMessage)?.DialogCanvas;
        SpriteShadow.Layer = TextMesh.Layer = Sign.Layer = dark?.Layer ?? m_layer;
        SpriteShadow.Order = dark is null ? m_order : dark.Order + 1;
        TextMesh.Order = Sign.Order = SpriteShadow.Order + 1;
    }

    private void FitShadow()
    {
        float width = TextMesh.PreferredSize.X;
        SpriteShadow.Host.Scale = new Vector3((width / 100) + 0.3f, 1.5f, 0);
        Sign.Host.LocalPosition = new Vector3(-(width + WidthOfSign) / 2, 0, 0);
    }
}
