/*
 * Sets which sheep and which loose boards are seen whenever the state is updated.
 */
using static TavinWendle.StoryVerbs;

namespace TavinWendle;

/// <summary>The sheriff's bath leaks, so the desert has a swamp, and the swamp has sheep.</summary>
public sealed class World4SwampGraphics : MapCollectObjectGraphics
{
    [Required, Doc("Sheep up to the belly.")] public SceneObject SheepsSadRoot { get; set; } = null!;
    [Required, Doc("Dry sheep. They come with the next visit.")] public SceneObject SheepsHappyRoot { get; set; } = null!;
    [Doc("Loose boards.")] public List<SceneObject> Boards { get; set; } = [];
    [Doc("For each of them, the level in whose second stage it is found.")] public List<string> BoardsLevels { get; set; } = [];

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        const int Stage = 2;
        base.UpdateGraphics(state, isLoading);
        // Reaching Disabled during play keeps the wet sheep; the dry ones need a load in Disabled.
        SheepsHappyRoot.Active = isLoading && state == FsmStateWorld4Swamp.Disabled;
        SheepsSadRoot.Active = !SheepsHappyRoot.Active;
        // Pairs by position and stops at the shorter list: with three boards and two levels, the
        // third board is left as it is.
        foreach ((SceneObject board, string level) in Boards.Zip(BoardsLevels))
        {
            board.Active = !IsWon(level, Stage);
        }
    }
}
