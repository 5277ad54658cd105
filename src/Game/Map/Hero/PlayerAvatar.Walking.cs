namespace TavinWendle;

// How the hero gets from one place to another.
public partial class PlayerAvatar
{
    private const float ClosestWalk = 1;
    private const float SecondsOfSteps = 0.76f;

    /// <summary>On the road to the next level he hurries: the player waits for him.</summary>
    private const float PaceOnRoad = 1.7f;

    private bool m_useTeleportForNexWalk;

    public void SetTeleportModeForNextWalk() => m_useTeleportForNexWalk = true;

    /// <param name="bend">Where the way between the two places turns, if it isn't straight.</param>
    public void Walk(SceneObject from, SceneObject to, Action? onComplete, Vector3? bend = null)
    {
        IDisposable held = this.HoldInput();
        SetForcedTouch(true);
        float seconds = m_useTeleportForNexWalk ? Teleport(from, to) : WalkOnFoot(from, to, bend);
        Later(seconds, () =>
        {
            held.Dispose();
            SetForcedTouch(false);
            if (onComplete is not null)
            {
                onComplete();
                DoDefaultState();
                FaceAsAt(to);
            }
        });
    }

    /// <summary>For a scene of the story: over any ground, with the camera's touch off.</summary>
    public virtual void FreeMove(
        SceneObject? startTavinAnchor, SceneObject finalTavinAnchor, Action? onComplete, bool scrollCameraToStartPoint, bool forceToggleVisibility)
    {
        const float Seconds = 3;
        SceneObject start = startTavinAnchor ?? Host;
        if (forceToggleVisibility)
        {
            ToggleVisibility(isVisible: true, animated: false, null, showParticle: false);
        }
        if (scrollCameraToStartPoint)
        {
            EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = start, Ease = Ease.Linear });
        }
        SetTouchAndScrollState(false);
        IDisposable input = UntilGone(() => SetTouchAndScrollState(true));
        Host.Position = start.Position;
        PlayAnimation(start.Position, finalTavinAnchor.Position, looped: true);
        SoundSteps(Seconds);
        Tweens.Kill(this);
        Host.MoveTo(finalTavinAnchor.Position, Seconds).Id(this).OnEnd(() =>
        {
            input.Dispose();
            DoDefaultState();
            onComplete?.Invoke();
        });
    }

    /// <summary>If he hides this, he steps aside until the answer is disposed.</summary>
    public IDisposable MakeRoom(Rect thing)
    {
        const float Width = 80;
        const float Height = 120;
        const float Farthest = 140;
        (Vector3 home, Vector3 ownHome) = (Host.Position, Host.LocalPosition);
        Rect own = new(home.X - Width / 2, home.Y, Width, Height);
        (float left, float right) = (thing.X - own.Right, thing.Right - own.X);
        float way = -left < right ? left : right;
        bool isInTheWay = IsVisible && own.Overlaps(thing) && MathF.Abs(way) < Farthest;
        if (isInTheWay)
        {
            Step(home + new Vector3(way, 0, 0));
        }
        return UntilGone(() =>
        {
            if (isInTheWay && this.Exists())
            {
                // A story may have taken his place elsewhere meanwhile.
                Step(Host.Parent?.ToWorld(ownHome) ?? ownHome);
            }
        });
    }

    /// <summary>Until he moves again.</summary>
    public void Frown() => AnimationMoveSide.GetComponent<Figure>()?.Frown();

    /// <summary>The hero stands, looks to the right and smiles.</summary>
    public void DoDefaultState()
    {
        Show(AnimationMoveSide, -1);
        AnimationMoveSide.GetComponent<Figure>()?.Smile();
        AnimationMoveSide.Play("Idle", loop: true);
    }

    public void StopCurrentAnimations()
    {
        foreach (ClipPlayer player in CachedTavinAnimation)
        {
            player.Stop();
        }
    }

    /// <summary>Plays the walk for this direction and answers how many seconds one round of it takes.</summary>
    public float PlayAnimation(Vector3 from, Vector3 to, bool looped)
    {
        float angle = MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;
        angle = angle < 0 ? angle + 360 : angle;
        (ClipPlayer look, string clip, float? side) = angle switch
        {
            < 45 or > 315 => (AnimationMoveSide, "Run", -1f),
            < 90 => (AnimationMoveUp, "TavinBack", 1f),
            < 135 => (AnimationMoveUp, "TavinBack", -1f),
            < 225 => (AnimationMoveSide, "Run", 1f),
            _ => (AnimationMoveDown, "TavinTopDown", (float?)null),
        };
        Show(look, side);
        look.SetSpeed(clip, PaceOnRoad);
        look.Play(looped ? clip + "Loop" : clip, loop: looped);
        return look.LengthOf(clip) / PaceOnRoad;
    }

    private void Step(Vector3 to)
    {
        float seconds = PlayAnimation(Host.Position, to, looped: false);
        Tweens.Kill(this);
        Host.MoveTo(to, seconds).Id(this).OnEnd(DoDefaultState);
    }

    /// <summary>As many rounds of steps as are over when he stands.</summary>
    private void SoundSteps(float seconds)
    {
        for (int round = 0; round < Math.Max(1, (int)(seconds / SecondsOfSteps)); round++)
        {
            Later(round * SecondsOfSteps, GameSoundManager.PlayMovementOnMapEffect);
        }
    }

    private static void SetForcedTouch(bool isForced) => MapController.Instance?.TouchCameraControl.ForceEnableTouch = isForced;

    private float WalkOnFoot(SceneObject from, SceneObject to, Vector3? bend)
    {
        // A mirrored place must not let him run backwards.
        Host.Scale = Host.Parent?.Scale ?? Vector3.One;
        float distance = Vector3.Distance(from.Position, to.Position);
        if (distance <= ClosestWalk)
        {
            return 0;
        }
        float seconds = PlayAnimation(from.Position, to.Position, looped: false);
        Tweens.Kill(this);
        SoundSteps(seconds);
        Host.Follow(bend is { } turn ? [turn, to.Position] : [to.Position], seconds).Ease(Ease.InOutSine);
        return seconds;
    }

    private float Teleport(SceneObject from, SceneObject to)
    {
        m_useTeleportForNexWalk = false;
        ToggleVisibility(isVisible: false, animated: true, null, showParticle: true);
        Later(VISIBILITY_TIME, () =>
        {
            Host.Position = to.Position;
            Later(VISIBILITY_TIME, () => ToggleVisibility(isVisible: true, animated: true, null, showParticle: true));
        });
        return VISIBILITY_TIME;
    }

    /// <summary>An anchor may turn him to the left.</summary>
    private void FaceAsAt(SceneObject place)
    {
        bool isTurned = (int)place.Scale.X == -1;
        if (isTurned)
        {
            Show(AnimationMoveSide, 1);
        }
        DialogPoint.Scale = new Vector3(isTurned ? -1 : 1, 1, 1);
    }

    private void Show(ClipPlayer look, float? side)
    {
        foreach (ClipPlayer one in (ReadOnlySpan<ClipPlayer>)[AnimationMoveSide, AnimationMoveUp, AnimationMoveDown])
        {
            one.Host.Active = one == look;
        }
        look.Host.Scale = look.Host.Scale with { X = (side ?? MathF.Sign(look.Host.Scale.X)) * MathF.Abs(look.Host.Scale.X) };
    }
}
