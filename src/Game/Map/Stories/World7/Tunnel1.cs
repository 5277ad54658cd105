using static TavinWendle.FsmStateWorld7Tunnel1;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Perkin, no longer a soldier, knows a tunnel into the fort. It is dark, and so is Noll's mood.</summary>
public sealed class World7Tunnel1Logic : MapCollectObjectLogic
{
    public override void OnClick(string? tag = null)
    {
        if (IsIn(Highlighted))
        {
            Next(CameraAnimation);
        }
        else
        {
            base.OnClick(tag);
        }
    }
}

/// <summary>The way in lies by the road, the way out among the potatoes of the yard.</summary>
[Forces("CameraAnimation>Highlighted")]
public sealed class World7Tunnel1Graphics : MapCollectObjectGraphics
{
    private bool m_tavinHack;
    private Wait? m_passage;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        if (state == Rebuilding && !isLoading)
        {
            Play(RebuildAndPass());
            return;
        }
        base.UpdateGraphics(state, isLoading);
        if (state == CameraAnimation)
        {
            Play(ShowTunnel());
        }
    }

    public override void OnSpinEffectExplosion()
    {
        ShowHero(isVisible: false);
        SceneObject exit = MoveOutPoint("w7-29", "w7-30");
        exit.Scale = new Vector3(-exit.Scale.X, 1, 1);
        m_passage = PlayThrough(Scenario, "TavinRiseTombTunnel1");
    }

    /// <summary>The place where he came out is mirrored; he is not.</summary>
    protected override void OnLateFrame()
    {
        if (m_tavinHack)
        {
            Hero.Host.Scale = Hero.Host.Scale with { X = 1 };
        }
    }

    private void OnMoveAvatarEvent(MoveAvatarEvent e)
    {
        if (e.NewPosition == "w7-30" && IsIn(Disabled))
        {
            m_tavinHack = e.Started;
        }
    }

    private IEnumerable<Wait> ShowTunnel()
    {
        yield return PlayThrough(Scenario, "SoldierShowTunnel1");
        Next(Highlighted);
    }

    private IEnumerable<Wait> RebuildAndPass()
    {
        yield return Spin(SpinEffect, EffectFocusPoint, Fixed, Broken);
        using (HoldInput())
        {
            yield return m_passage!;
            yield return PuffHero(isVisible: true);
        }
        this.Hear<MoveAvatarEvent>(OnMoveAvatarEvent);
        Next(Rebuilded);
    }
}
