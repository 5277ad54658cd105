/*
 * Lets icons circle the centre and then draws them in. MakeIcons nests three things for each: a
 * holder that turns at the centre, a content that moves outwards from it and so runs in an orbit,
 * and an image that spins by itself. Animate spreads the icons around the circle and starts each
 * one through Fly, which hands over to DrawIn. Dust, flash and callbacks run on timers of their
 * own, counted from Animate, and don't wait for the icons.
 */
namespace TavinWendle;

// The way of the icons, from the centre to the orbit and back.
public partial class SpinEffect2
{
    private const float SecondsBeforeDust = 0.5f;
    private const float SecondsBeforeTransition = 1.5f;
    private const float SecondsOfFlash = 4;
    private const float DepthOfEffects = 500;

    private List<OrbitingIcon> MakeIcons()
    {
        List<OrbitingIcon> icons = [];
        foreach (CurrencyType item in Items)
        {
            SceneObject holder = new("Item", Center);
            holder.Add<UiRect>();
            SceneObject content = new("Content", holder);
            content.Add<UiRect>();
            if (TrailParticle.Length > 0 && CreateParticle(TrailParticle) is { } trail)
            {
                // Below the content the trail goes along the orbit; its place is then reset to the
                // middle of the content.
                trail.SetParent(content, keepPlace: true);
                trail.LocalPosition = Vector3.Zero;
            }
            icons.Add(new OrbitingIcon(holder, content, EmptyImage.FastInstantiate(item, content)));
        }
        return icons;
    }

    private void Animate(List<OrbitingIcon> icons, Action? onTransition, Action? onEnd, Action? onExplosion)
    {
        PlaySoundOnAnimate();
        // Whole degrees: 7 icons stand 51 apart, from 0 to 306. Without icons the division is
        // never reached.
        List<int> angles = [.. Enumerable.Range(0, icons.Count).Select(index => index * (360 / icons.Count))];
        for (int i = 0; i < icons.Count; i++)
        {
            OrbitingIcon icon = icons[i];
            int index = RandomUtils.IntRangeWithFixedSeed(0, angles.Count);
            icon.Holder.Rotation += new Vector3(0, 0, angles[index]);
            // A used angle is taken out, so no two icons share one. The list began with one angle
            // per icon, so it can't run out early.
            angles.RemoveAt(index);
            icon.Holder.Name = $"Item {i}";
            icon.Image.GetComponent<Image>()!.Alpha = 0;
            icon.Image.Host.TurnBy(-360, 1).Loops(Tween.Endless);
            // Even the first icon waits one SpawnDelay.
            float start = SpawnDelay * (i + 1);
            Later(start, () => Fly(icon, start));
        }
        Later(SecondsBeforeTransition, () => onTransition?.Invoke());
        // The dust lasts until Interval, when the flash takes over.
        Later(SecondsBeforeDust, () => Play(DustParticles, Interval - SecondsBeforeDust));
        Later(Interval, () =>
        {
            onExplosion?.Invoke();
            PlaySoundOnAnimateFinal();
            Play(FlashParticles, SecondsOfFlash);
        });
        Later(Interval + DelayBeforeEndCallback, () =>
        {
            ToggleScroll(true);
            onEnd?.Invoke();
        });
    }

    private void Fly(OrbitingIcon icon, float start)
    {
        if (!icon.Image.Exists())
        {
            return;
        }
        icon.Image.GetComponent<Image>()!.FadeTo(1, FadeTime);
        icon.Content.MoveLocalTo(new Vector3(0, OrbitHeight, 0), OrbitTime).Ease(Ease.Linear);
        // The second round is shorter by the late start, so all icons finish together at twice
        // LoopTime. With a LoopTime of 2 and a start of 0.4, that is 0.4 + 2 + 1.6 = 4. An icon
        // that starts later than LoopTime gets 0 for its second round and finishes after the
        // others.
        Tweens.Sequence()
            .Then(icon.Holder.TurnBy(LoopsCount * 360, LoopTime).Ease(Ease.Linear))
            .Then(icon.Holder.TurnBy(LoopsCount * 360, MathF.Max(0, LoopTime - start)).Ease(Ease.Linear))
            .OnEnd(() => DrawIn(icon));
    }

    private void DrawIn(OrbitingIcon icon)
    {
        // Turns while the content moves in, so the icon spirals to the centre. The end of the move
        // removes it, whether or not this turn is over.
        icon.Holder.TurnBy(CollapseLoopsCount * 360, CollapseLoopTime).Ease(Ease.Linear);
        Tweens.Sequence().Delay(CollapseDelay).Then(icon.Content.MoveLocalTo(Vector3.Zero, CollapseTime)).OnEnd(() =>
        {
            if (icon.Image.Exists())
            {
                icon.Image.FastDestroy();
                icon.Holder.Destroy();
            }
        });
    }

    private void Play(List<string> effects, float seconds)
    {
        foreach (string path in effects)
        {
            CreateParticle(path)?.Destroy(seconds);
        }
    }

    private SceneObject? CreateParticle(string path)
    {
        // An effect that can't be loaded gives null, and the callers go on without it.
        if (ResourcesManager.Instance.Load<SceneObject>(path)?.Copy(Host) is not { } effect)
        {
            return null;
        }
        effect.Position = Center!.Position with { Z = DepthOfEffects };
        if (IsUpdateSortingOrder)
        {
            // Inactive renderers are included, so parts that are switched on later are sorted the
            // same way.
            foreach (Renderer renderer in effect.FindAll<Renderer>(inactive: true))
            {
                renderer.Order = CurrentSoritngOrder;
                renderer.Layer = CurrentSortingLayer;
            }
        }
        return effect;
    }

    private sealed record OrbitingIcon(SceneObject Holder, SceneObject Content, EmptyImage Image);
}
