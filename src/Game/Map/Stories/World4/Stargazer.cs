namespace TavinWendle;

/// <summary>Her telescope lies in the yard. Hoisted up again, it finds a new star that has wheels.</summary>
public sealed class World4StargazerGraphics : MapWellObjectGraphics
{
    private const float SecondsUntilObservatory = 1.7f;

    public override void UpdateGraphics(FsmState state, bool isLoading)
    {
        base.UpdateGraphics(state, isLoading);
        if (state != FsmStateWorld4Stargazer.Disabled || isLoading)
        {
            return;
        }
        if (Scene.Find<SpecialBuildingController>() is { } observatory)
        {
            Later(SecondsUntilObservatory, observatory.ReloadCurrentState);
        }
        else
        {
            Log.Error("World4StargazerGraphics: UpdateGraphics: SpecialBuildingController not found!");
        }
    }
}
