using static TavinWendle.FsmStateWorld7Shopkeeper;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Snow has jammed her shutter. Inside is everything in the world, except a lever.</summary>
[Forces("Animation>Rebuilded"), Forces("TavinTeleport>Disabled")]
public sealed class World7ShopkeeperGraphics : MapWellObjectGraphics
{
    private const string RaisedLayer = "Quests";

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (!isLoading)
        {
            if (state == Animation)
            {
                Play(PlayCutScene());
            }
            else if (state == TavinTeleport)
            {
                Play(ReturnTavin());
            }
        }
        else if (state == Hi || state == WaitForQuest || state == Rebuilding)
        {
            Scenario.PlayScenario("IDLE");
        }
        else if (state == Disabled)
        {
            Scenario.PlayScenario("HiddenAll");
            if (IsWon("w7-18"))
            {
                Scenario.PlayScenario("MerchantTeleport");
            }
        }
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        this.Hear<MoveAvatarEvent>(OnMoveAvatarEvent);
    }

    /// <summary>The hero walks in front of the shopkeeper's counter.</summary>
    private static void OnMoveAvatarEvent(MoveAvatarEvent e)
    {
        if (e is { Started: true, NewPosition: "w7-19" } && IsIn(Disabled))
        {
            foreach (SpriteRenderer part in Hero.Host.FindAll<SpriteRenderer>())
            {
                part.Layer = RaisedLayer;
            }
        }
    }

    private IEnumerable<Wait> PlayCutScene()
    {
        using (HoldInput())
        {
            yield return Wait.Seconds(1);
            yield return PuffHero(isVisible: false);
            MoveOutPoint("w7-17", "w7-18");
            yield return Wait.Seconds(0.5f);
        }
        yield return PlayThrough(Scenario, "CutScene");
        Next(Rebuilded);
    }

    private IEnumerable<Wait> ReturnTavin()
    {
        using (HoldInput())
        {
            Scenario.PlayScenario("TavinTeleport");
            yield return Wait.Seconds(0.5f);
            PuffHero(isVisible: true);
            yield return Wait.Seconds(0.5f);
        }
        Next(Disabled);
    }
}
