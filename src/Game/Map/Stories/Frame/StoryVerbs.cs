namespace TavinWendle;

/// <summary>What the scenes of all stories are made of. Written as <c>using static TavinWendle.StoryVerbs;</c>.</summary>
public static class StoryVerbs
{
    public static PlayerAvatar Hero => MapController.Instance!.PlayerAvatar;

    /// <summary>The object of this state moves there now, if a way leads there.</summary>
    public static void Next(Enum state) => FsmController.Instance.TransitionToState(state);

    /// <inheritdoc cref="Next(Enum)"/>
    public static void Next(FsmState state) => EventDispatcher.Instance.Raise(new ForceFsmTransitionEvent { State = state });

    /// <summary>Whether an object of this map is in one of these states.</summary>
    public static bool IsIn(params Enum[] states) =>
        Array.Exists(states, static state => FsmController.Instance.GetStateOfObject(new FsmState(state).GetObjectName()) is { } now && now == state);

    /// <summary>A land's story has ended in this state. All is settled before the list of lands opens, since that ends the scene.</summary>
    public static void OpenNextLand(Enum end)
    {
        TaskService.Current?.SetMainLineTask(null, TaskStatus.New);
        Next(end);
        DialogMiniMap.CreateAndShow(storyCompleted: true, Scenes.ComingSoon);
    }

    public static bool IsWon(string level, int stage = 1) => LevelsController.Instance.IsStageCompleted(level, stage);

    /// <summary>Sets a trigger of the figure's animator.</summary>
    public static void Trigger(SceneObject figure, string name)
    {
        if (figure.Find<Animator>(inactive: true) is { } animator)
        {
            animator.SetTrigger(name);
        }
        else
        {
            Log.Error($"there is no animator for \"{name}\"", figure.Path);
        }
    }

    /// <inheritdoc cref="Trigger(SceneObject, string)"/>
    public static void Trigger(SceneObject figure, BuildingAnimationState state) => Trigger(figure, $"{state}");

    /// <summary>The camera goes there. Answers a wait for its arrival.</summary>
    public static Wait ScrollTo(SceneObject to, float seconds, Ease? ease = null)
    {
        EventDispatcher.Instance.Raise(new ScrollMapToTransformEvent { Transform = to, Animated = seconds > 0, AnimationTime = seconds, Ease = ease });
        return Wait.Seconds(seconds);
    }

    /// <summary>The hero walks from one place to another. Answers a wait for his arrival.</summary>
    public static Wait WalkHero(SceneObject from, SceneObject to)
    {
        bool hasArrived = false;
        Hero.Walk(from, to, () => hasArrived = true);
        return Wait.Until(() => hasArrived);
    }

    /// <summary>The hero appears or vanishes softly. Answers a wait until it is done.</summary>
    public static Wait FadeHero(bool isVisible)
    {
        bool isDone = false;
        Hero.ToggleVisibility(isVisible, animated: true, () => isDone = true, showParticle: false);
        return Wait.Until(() => isDone);
    }

    /// <summary>The hero is there or not, at once.</summary>
    public static void ShowHero(bool isVisible) => Hero.ToggleVisibility(isVisible, animated: false, null, showParticle: false);

    /// <summary>Hands over the chest of the story's task. Answers a wait until the player has taken it.</summary>
    public static Wait GiveReward()
    {
        bool isTaken = false;
        MapController.Instance!.DropRewardForTask(TaskService.Current?.GetMainLineTask(), () => isTaken = true);
        return Wait.Until(() => isTaken);
    }

    /// <summary>Somebody appears or vanishes here, in a small cloud.</summary>
    public static void Puff(SceneObject at) => MapController.Instance?.StartTeleport(at.Position);

    /// <summary>Shows a copy of the effect for some seconds.</summary>
    public static void SpawnEffectAtPos(SceneObject source, Vector3 pos, float destroyAfter) => MapController.ParticleEffectAtPos(source, pos, destroyAfter);

    /// <summary>Icons fly from one place to another. Answers a wait for their landing.</summary>
    public static Wait Fly(SceneObject from, SceneObject to, CurrencyType currency, int amount = 1)
    {
        bool hasLanded = false;
        IDisposable? input = MapController.Instance?.HoldInput();
        EventDispatcher.Instance.Raise(new StartFlyResourceToObjectEvent
        {
            StartPosition = from.Position, EndPosition = to.Position, Prices = [new Price(currency, amount)], OnComplete = () =>
            {
                hasLanded = true;
                input?.Dispose();
            },
        });
        return Wait.Until(() => hasLanded);
    }

    /// <summary>Plays a scenario. Answers a wait for its last action.</summary>
    public static Wait PlayThrough(AnimatorScenario scenarios, string uid)
    {
        if (scenarios.GetScenario(uid) is not { } scenario)
        {
            Log.Error($"there is no scenario \"{uid}\"", scenarios.Host.Path);
            return Wait.Frame;
        }
        bool isOver = false;
        scenario.PlayScenario(_ => isOver = true);
        return Wait.Until(() => isOver);
    }

    /// <summary>This object closes no level any more: the hero walks on.</summary>
    public static void FreeRoad() => EventDispatcher.Instance.Raise(new MapBlockerReleasedEvent());

    /// <summary>Opens the start dialog of a level.</summary>
    public static void OpenLevel(string level) => MapController.GetLevelButton(level)?.CreateAndShowDialog();

    /// <summary>A level, as a rule the first of a side quest, can be played from now on.</summary>
    public static void UnlockLevel(string level)
    {
        LevelsController.Instance.UnlockLevel(level);
        EventDispatcher.Instance.Raise(new UnlockLevelButtonEvent { LevelId = level });
    }

    /// <summary>Until the map is left, whoever leaves the one level stands at the other already. Answers the place that has moved.</summary>
    public static SceneObject MoveOutPoint(string from, string to)
    {
        SceneObject place = MapController.GetLevelButton(from)!.PlayerPointOut;
        place.Position = MapController.GetLevelButton(to)!.PlayerPointIn.Position;
        return place;
    }

    /// <summary>The hero vanishes or comes back in a small cloud. Answers a wait until it is done.</summary>
    public static Wait PuffHero(bool isVisible)
    {
        bool isDone = false;
        Hero.ToggleVisibility(isVisible, animated: true, () => isDone = true, showParticle: true);
        return Wait.Until(() => isDone);
    }

    /// <summary>Friends stand at other levels than these, which the story needs.</summary>
    public static void KeepFriendsOff(params string[] levels) => MapController.Instance?.FriendsPositionsController?.ProhibitAvatarsInLevels(levels);

    /// <summary>For a scene that begins as its map opens: waits until the loading screen is gone.</summary>
    public static Wait UntilMapIsSeen() => Wait.Until(static () => !InputController.Instance.InputBlockers.Contains(typeof(SceneTransition)));

    /// <summary>For <see cref="MapObjectBatch.OnBatchStart"/>: these things become part of the map's tiles, or stay out of them.</summary>
    public static void Bake(IEnumerable<SceneObject> things, bool isBaked = true)
    {
        foreach (SceneObject thing in things)
        {
            thing.CameraLayer = isBaked ? Scenery.BakedLayer : 0;
        }
    }

    /// <summary>The same for a thing of many parts.</summary>
    public static void Bake(SceneObject whole, bool isBaked = true) => Bake(whole.FindAll<Renderer>(inactive: true).Select(static part => part.Host), isBaked);
}

/// <summary>Triggers that most animated objects of the map know.</summary>
public enum BuildingAnimationState
{
    Idle = 0,
    Highlight = 1,
    RebuildAnimated = 2,
    Rebuilded = 3,
}
