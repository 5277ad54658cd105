namespace TavinWendle;

/// <summary>Reminds the player in another dialog that his piggy is in danger. Without a run it goes.</summary>
public sealed class PiggyDialogContent : Component
{
    [Required, Doc("The countdown.")] public BaseTimerViewController Timer { get; set; } = null!;
    [Required, Doc("The warning.")] public Text Message { get; set; } = null!;
    [Required, Doc("The coins at stake.")] public Text Amount { get; set; } = null!;

    protected override void OnStarted()
    {
        if (PiggyService.Current is not { PiggyState: PiggyStateType.InProgress } piggy)
        {
            Host.Destroy();
            return;
        }
        bool isOver = piggy.GetTimer()?.IsActive() == false;
        if (isOver && !piggy.IsLastPiggyLevel())
        {
            Host.Destroy();
            return;
        }
        Amount.Value = $"{piggy.GetSaveCoins()}";
        Message.Value = Translate(isOver ? "dialog.piggybank.outOffLastLevel.message" : "dialog.piggybank.outOff.message");
        if (isOver)
        {
            // The words take the middle.
            Timer.Host.Destroy();
            Message.Host.Parent!.Rect!.AnchoredPosition *= Vector2.UnitX;
            return;
        }
        Timer.IsOnlyTextFormater = true;
        Timer.Init(piggy.GetTimer());
    }
}
