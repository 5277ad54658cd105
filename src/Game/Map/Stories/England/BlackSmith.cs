using Config;
using static TavinWendle.FsmStateBlackSmith;
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>Without an anvil he beats iron on the kitchen table. Whole again, his forge makes the hammer for the bridge.</summary>
public sealed class BlacksmithLogic : StoryLogic<FsmStateBlackSmith>
{
    private BlacksmithGraphics Graphics => field ??= GetComponent<BlacksmithGraphics>()!;

    public void OnDialogWantAnvilCancel()
    {
        ShowBoberForCurrentStateIfExists();
        HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
    }

    public void OnDialogWantAnvilOk() => Receive(CurrencyType.SpecialAnvil);

    public void OnDialogHammerOfferCancel()
    {
        if (FsmObject.CurrentState == HammerQuest)
        {
            ShowBoberForCurrentStateIfExists();
        }
        else
        {
            HighlightLevelsForCurrentStateIfExists(animated: true, noScroll: false);
        }
    }

    public void OnDialogHammerOfferOk() => Receive(CurrencyType.SpecialHammer);

    [Forces(nameof(HasAnvil))]
    public void OnDialogHasAnvilClosed() => Next(HasAnvil);

    protected override void Show(FsmStateBlackSmith state, bool animated)
    {
        if (state == HammerCreating)
        {
            Graphics.CreateHammer();
        }
        if (state >= AnvilCreating)
        {
            Graphics.SetGraphicsHasTools(animated && state == AnvilCreating);
        }
        else
        {
            Graphics.SetGraphicsNoTools();
        }
    }

    protected override void OnEntered(FsmStateBlackSmith state)
    {
        if (state == WantAnvilPresented)
        {
            TaskService.Current?.SelectNextMainLineTask(1, manualStart: true);
        }
        else if (state == HasAnvil)
        {
            FreeRoad();
        }
    }

    /// <summary>Players of an earlier version have met him, but had no tasks then.</summary>
    protected override void OnLoaded(FsmStateBlackSmith state)
    {
        if (state == WantAnvilPresented && TaskService.Current is { } tasks && tasks.GetMainLineTask() is null)
        {
            tasks.SelectNextMainLineTask(1, manualStart: true);
        }
    }

    /// <summary>There is one of each, also if the game ended while it was made and the scene comes again.</summary>
    private static void Receive(CurrencyType tool)
    {
        UserManager.Instance.SetValue(UMFields.Balance(tool), 1);
        FsmController.Instance.Step();
    }
}

/// <summary>The forge with the kitchen table, and with its tools.</summary>
[Forces("AnvilCreating>HasAnvilDialog"), Forces("HammerCreating>HammerCreated")]
public sealed class BlacksmithGraphics : ObjectGraphics
{
    [Required, Doc("The forge without tools.")]
    public SceneObject BrokenToolsHost { get; set; } = null!;

    [Required, Doc("The forge with its tools.")]
    public SceneObject FixedToolsHost { get; set; } = null!;

    [Required, Doc("The tongs that the sheriff's men leave behind when the castle burns.")]
    public SceneObject BrokenPliers { get; set; } = null!;

    [Required, Doc("Plays while the anvil is set up.")]
    public SpinEffect2 SpinEffect { get; set; } = null!;

    [Required, Doc("The hammer flies from here.")]
    public SceneObject HummerFlyStart { get; set; } = null!;

    [Required, Doc("It flies to here.")]
    public SceneObject HummerFlyEnd { get; set; } = null!;

    public void SetGraphicsNoTools()
    {
        BrokenToolsHost.Active = true;
        BrokenPliers.Active = IsIn(FsmStateEnglandIntro.Disabled);
        FixedToolsHost.Active = false;
    }

    public void SetGraphicsHasTools(bool animated)
    {
        if (animated)
        {
            AnimateRebuildingUsingSpinEffect(SpinEffect, new FsmState(HasAnvilDialog), null, FixedToolsHost, BrokenToolsHost);
            return;
        }
        BrokenToolsHost.Active = false;
        FixedToolsHost.Active = true;
        Scenario.PlayScenario("QuestComplete");
    }

    public override void OnSpinEffectExplosion()
    {
        Scenario.PlayScenario("QuestComplete");
        UpdateVisibility(FixedForBatch, true);
    }

    public void CreateHammer() => Play(FlyHammer());

    private IEnumerable<Wait> FlyHammer()
    {
        yield return Fly(HummerFlyStart, HummerFlyEnd, CurrencyType.SpecialHammer);
        Next(HammerCreated);
    }
}
