/*
 * Keeps the saved step of asking for stars and a timestamp for an event that led to it. Init must
 * load the step before the others use it. InitStep sets the timestamp, and ShowWindow removes it
 * and moves one step on, until Complete ends the sequence. Show does nothing as long as Check
 * returns false; the Android class opens the dialog through a queue, the iOS class does nothing.
 */
using Config;

namespace TavinWendle;

/// <summary>Where the rate-app manager is registered.</summary>
public sealed class RateAppService : ZQService<RateAppService, RateAppManager>
{
    public static RateAppManager? Current => Instance.Manager;
}

/// <summary>
/// Remembers how far the player was asked for stars. Its rule says that it never asks by itself.
/// </summary>
public class RateAppManager
{
    public const int StartLevel = 11;
    public const int SecondDay = 5;
    public const int PurchaseDay = 1;

    private Step m_currentStep;

    /// <summary>
    /// Saved as a number and advanced by adding 1, so the order of the members must stay as it is.
    /// </summary>
    public enum Step { First, Second, Purchase, Complete }

    private static Container Progress => UserManager.Instance;

    public void Init() => m_currentStep = (Step)Progress.GetValue(UMFields.RATE_APP_STEP);

    /// <summary>What leads to a step has happened.</summary>
    public virtual void InitStep(Step step, bool forse)
    {
        // Only Second and Purchase pass, and only if they are the present step or forced. An
        // existing timestamp is kept, so a repeated event doesn't move it.
        if (m_currentStep == Step.Complete || step == Step.First || (step != m_currentStep && !forse)
            || Progress.IsValueExists(UMFields.RATE_APP_TIMESTAMP) || step is not (Step.Purchase or Step.Second))
        {
            return;
        }
        Progress.SetValue(UMFields.RATE_APP_TIMESTAMP, Clock.LocalNow);
        // A forced Purchase can jump ahead, for example from First, so the step is saved; Second
        // leaves the step as it was.
        if (step == Step.Purchase)
        {
            SaveStep(step);
        }
    }

    public void SaveStep(Step step)
    {
        m_currentStep = step;
        Progress.SetValue(UMFields.RATE_APP_STEP, (int)step);
    }

    public void Show()
    {
        if (Check())
        {
            ShowWindow();
        }
    }

    public virtual void ShowWindow()
    {
        Progress.Remove(UMFields.RATE_APP_TIMESTAMP);
        NextStep();
    }

    public void NextStep()
    {
        if (m_currentStep != Step.Complete)
        {
            SaveStep(m_currentStep + 1);
        }
    }

    public virtual bool Check() => false;

    public void Complete()
    {
        if (m_currentStep != Step.Complete)
        {
            SaveStep(Step.Complete);
        }
    }
}

public sealed class RateAppAndroidManager : RateAppManager
{
    private const string DialogUid = "DialogRateApp";

    /// <summary>
    /// An entry with the same Uid is replaced, so the queue holds the dialog once. The step moves
    /// on inside Action, together with the dialog, so an entry cancelled by a scene change doesn't
    /// use up a step.
    /// </summary>
    public override void ShowWindow() => ApplicationController.Instance?.SafeDialogsQueue.AddNewOrReplaceExisting(new SafeDialogsQueueItem
    {
        Uid = DialogUid,
        SceneType = SafeDialogsQueueSceneType.Maps,
        CancelOnSceneChange = true,
        CancelOnUserProgressReload = true,
        Action = () =>
        {
            DialogRateApp.CreateAndShow();
            base.ShowWindow();
        },
    });
}

public sealed class RateAppIosManager : RateAppManager
{
    /// <summary>
    /// The base method isn't called, so step and timestamp stay as they are.
    /// </summary>
    public override void ShowWindow()
    {
    }
}
