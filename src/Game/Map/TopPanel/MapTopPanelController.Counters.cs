/*
 * Finds the label for a currency and flies single icons between the counters and the map. An event
 * names the resource, the place on the map and the direction. OnCreateAndMoveResourceImage looks
 * up the counter, makes the icon and hands it to one of two flights, then reports back and removes
 * the icon when the flight ends.
 */
namespace TavinWendle;

// The counters, and icons that leave them or come there.
public partial class MapTopPanelController
{
    [Required, Doc("Counts the coins.")]
    public Text LblCoins { get; set; } = null!;

    [Required, Doc("Counts the crystals.")]
    public Text LblCrystal { get; set; } = null!;

    [Required, Doc("Counts the lightnings.")]
    public Text LblSaw { get; set; } = null!;

    [Required, Doc("Counts how often John helps.")]
    public Text LblJohn { get; set; } = null!;

    [Doc("Counts the stones.")]
    public Text? LblStone { get; set; }

    [Required, Doc("Counts the mirrors.")]
    public Text LblClonePiece { get; set; } = null!;

    public Text? GetLabelByType(CurrencyType currency) => currency switch
    {
        CurrencyType.Coin => LblCoins,
        CurrencyType.SpecialStone => LblStone,
        CurrencyType.VazaCrystal => LblCrystal,
        CurrencyType.VazaSaw => LblSaw,
        CurrencyType.VazaJohn => LblJohn,
        CurrencyType.BoosterClonePiece => LblClonePiece,
        _ => null,
    };

    /// <summary>One icon goes from its counter to a place of the map, or back.</summary>
    private void OnCreateAndMoveResourceImage(CreateAndMoveResourceImageEvent e)
    {
        CreateAndMoveResourceImageDef def = e.CreateAndMoveResourceDef;
        // Without a direction there is no icon, and CloseCallback is not called either.
        if (def.MoveType == MoveMapResourceType.None)
        {
            return;
        }
        SceneObject? own = Host.FindAll<ResourceGameObject>().FirstOrDefault(one => one.Type == def.ResourceType)?.Host;
        Log.Check(own is not null, "returnObject = null");
        // If no counter shows this resource, the panel itself serves as the end of the flight.
        SceneObject counter = own ?? Host;
        EmptyImage icon = EmptyImage.FastInstantiate(def.ResourceType, Host);
        SceneObject thing = icon.Host;
        Sequence way = def.MoveType == MoveMapResourceType.To ? FlyToCounter(thing, def, counter) : FlyToMap(thing, def, counter);
        way.OnEnd(() =>
        {
            def.CloseCallback?.Invoke();
            // The callback runs first and may already have removed the icon.
            if (icon.Exists())
            {
                icon.FastDestroy();
            }
        });
    }

    private static Sequence FlyToCounter(SceneObject icon, CreateAndMoveResourceImageDef def, SceneObject counter)
    {
        // The icon is placed first because the hop is reckoned from its position. With a
        // SpeedDuration of 1 the flight takes 0.8 + 1 + 0.2 + 0.1 = 2.1 seconds.
        icon.Position = def.Transform.Position;
        return Tweens.Sequence()
            .Then(icon.JumpTo(icon.Position + new Vector3(0, 70, 0), 20, 1, 0.8f).Ease(Ease.OutExpo))
            .Then(icon.MoveTo(counter.Position, def.SpeedDuration).Ease(Ease.InBack))
            .Then(icon.ScaleTo(1.5f, 0.2f))
            .Then(icon.ScaleTo(1, 0.1f));
    }

    private static Sequence FlyToMap(SceneObject icon, CreateAndMoveResourceImageDef def, SceneObject counter)
    {
        icon.Position = counter.Position;
        // This swelling runs beside the flight, which sets off after 0.15 seconds, when the icon
        // is largest. It ends at 0.375 seconds, so a SpeedDuration below 0.225 would let it run
        // into the scaling at the end.
        Tweens.Sequence().Then(icon.ScaleTo(1.5f, 0.15f)).Then(icon.ScaleTo(1, 0.225f));
        return Tweens.Sequence()
            .Delay(0.15f)
            .Then(icon.MoveTo(def.Transform.Position, def.SpeedDuration).Ease(Ease.OutSine))
            .Then(icon.ScaleTo(1.5f, 0.2f))
            .Then(icon.ScaleTo(0, 0.1f));
    }
}
