/*
 * Fills the reward panel of one stage: Init gets the prices from CreateReward and shows either
 * their sum or a line of text, while OnStarted only sets the words.
 */
namespace TavinWendle;

/// <summary>What a stage pays, or that it was paid already.</summary>
public sealed class DialogLoadLevelReward : Component
{
    [Required, Doc("The heading.")] public Text Title { get; set; } = null!;
    [Required, Doc("Says that the reward was won before.")] public Text LblAlreadyCollected { get; set; } = null!;
    [Required, Doc("The first reward: a picture and an amount.")] public SceneObject PriceItem { get; set; } = null!;

    public void Init(List<Price>? prices)
    {
        // True for null as well as for an empty list, so both count as nothing left to win.
        if (prices is not { Count: > 0 })
        {
            LblAlreadyCollected.Host.Active = true;
            return;
        }
        RewardCards.Show(PriceItem, Price.Sum(prices));
    }

    protected override void OnStarted()
    {
        Title.Value = Translate("load.level.dialog.reward");
        LblAlreadyCollected.Value = Translate("load.level.dialog.reward.already.collected");
    }
}
