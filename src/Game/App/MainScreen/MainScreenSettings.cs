/*
 * Unfolds and folds the small settings panel and keeps its sound, music and language buttons in
 * step with the saved settings. OnStarted loads the settings into the toggles and leaves the panel
 * closed. From then on the Unfolding toggle drives it, through SettingToggleClick to Open or
 * Close. Both lock that toggle through IsMoving until their chain of tweens ends, so the two don't
 * overlap. The flag follows the LocalizationChangedEvent, not the click on the language button.
 */
using Config;

namespace TavinWendle;

/// <summary>The small panel of the main screen that unfolds into sound, music and language.</summary>
public sealed class MainScreenSettings : Component
{
    private const float PauseShare = 0.3f;

    private static readonly Vector2 s_closedSize = new(40, 10);
    private static readonly Vector2 s_openSize = new(40, 350);

    /// <summary>
    /// True until OnStarted has set the toggles, so that a NoiseToggleClick raised by setting them
    /// neither saves a value nor clicks.
    /// </summary>
    private bool m_isStart = true;

    [Required, Doc("Its toggle switches sounds off.")] public SceneObject BtnSound { get; set; } = null!;
    [Required, Doc("Its toggle switches music off.")] public SceneObject BtnMusic { get; set; } = null!;
    [Required, Doc("Goes to the next language.")] public SceneObject BtnLanguage { get; set; } = null!;
    [Required, Doc("Unfolds the panel.")] public Toggle Unfolding { get; set; } = null!;
    [Required, Doc("Picture on the sound button.")] public ImageLoader IconSound { get; set; } = null!;
    [Required, Doc("Picture on the music button.")] public ImageLoader IconMusic { get; set; } = null!;
    [Required, Doc("Flag on the language button.")] public ImageLoader IconLanguage { get; set; } = null!;
    [Required, Doc("Grows out of the toggle behind the buttons.")] public SceneObject Background { get; set; } = null!;
    [Doc("Seconds of each step of the unfolding.")] public float Time { get; set; } = 0.3f;

    /// <summary>Until it is still, it can't be turned round.</summary>
    private bool IsMoving { get => !Unfolding.Interactable; set => Unfolding.Interactable = !value; }

    private UiRect BackgroundRect => Background.GetComponent<UiRect>()!;

    /// <summary>The panel's own toggle.</summary>
    public void SettingToggleClick(bool isOn)
    {
        // A change during a move is ignored, since a second chain would pull at the same scales
        // and sizes as the first.
        if (IsMoving)
        {
            return;
        }
        if (isOn)
        {
            Open();
        }
        else
        {
            Close();
        }
        GameSoundManager.PlayButtonClickEffect();
    }

    /// <summary>False if there is nothing to fold.</summary>
    public bool Fold()
    {
        bool isOpen = Unfolding.IsOn;
        // Folding means switching the toggle off. Open and still gives false here; open but moving
        // gives true, so the toggle stays on, and the caller is told true in both cases.
        Unfolding.IsOn = isOpen && IsMoving;
        return isOpen;
    }

    /// <summary>The toggle of that name changed. One that is on shows that the sound or the music is off.</summary>
    public void NoiseToggleClick(string name)
    {
        (SceneObject button, ImageLoader icon, string path, Key<bool> key)? noise = name switch
        {
            "Sound" => (BtnSound, IconSound, "Setting/ico_sound", UMFields.SOUND),
            "Music" => (BtnMusic, IconMusic, "Setting/ico_music", UMFields.MUSIC),
            _ => null,
        };
        // An unknown name changes no picture and saves nothing, yet it still clicks below.
        if (noise is { } known)
        {
            // The toggle is the reverse of the saved value: with "Sound" on, the picture becomes
            // "Setting/ico_sound_off" and false is saved under UMFields.SOUND.
            bool isOff = known.button.Find<Toggle>(inactive: true)!.IsOn;
            known.icon.TexturePath = known.path + (isOff ? "_off" : "_on");
            if (!m_isStart)
            {
                UserManager.Instance.SetValue(known.key, !isOff);
            }
        }
        if (!m_isStart)
        {
            GameSoundManager.PlayButtonClickEffect();
        }
    }

    public void LanguageChange()
    {
        Localizator.Instance.LoadNextLanguage();
        GameSoundManager.PlayButtonClickEffect();
    }

    protected override void OnEnabled() => this.HearWhileOn<LocalizationChangedEvent>(OnLocalizationChanged);

    protected override void OnStarted()
    {
        BtnSound.Find<Toggle>(inactive: true)!.IsOn = !UserManager.Instance.GetValue(UMFields.SOUND);
        BtnMusic.Find<Toggle>(inactive: true)!.IsOn = !UserManager.Instance.GetValue(UMFields.MUSIC);
        // They are made transparent at once, so that the first Grow fades them in from 0.
        foreach (SceneObject button in new[] { BtnLanguage, BtnMusic, BtnSound })
        {
            Fade(button, 0, 0);
        }
        ShowLanguage();
        BecomeClosed();
        m_isStart = false;
    }

    protected override void OnFrame()
    {
        // A tap beside the open panel folds it. During a move Fold leaves the toggle on, so the
        // tap changes nothing.
        if (Unfolding.IsOn && TapBeside.IsBeginning(Host))
        {
            Fold();
        }
    }

    private void OnLocalizationChanged(LocalizationChangedEvent changed) => ShowLanguage();

    private void ShowLanguage() => IconLanguage.TexturePath = DialogSetting.FlagOf(Localizator.Instance.CurrentLanguage);

    private void Open()
    {
        IsMoving = true;
        // BecomeClosed switched these parts off, so they must be on again before they can be seen
        // growing.
        foreach (SceneObject part in new[] { Background, BtnSound, BtnMusic, BtnLanguage })
        {
            part.Active = true;
        }
        // With Time at 0.3 a pause is 0.09 seconds, shorter than one growth, so neighbouring steps
        // overlap. The last delay is a whole Time, which lets the language button reach full size
        // before the toggle is unlocked.
        float pause = PauseShare * Time;
        InTurn()
            .Then(() => BackgroundRect.SizeTo(s_openSize, Time)).Delay(pause)
            .Then(() => Grow(BtnSound)).Delay(pause)
            .Then(() => Grow(BtnMusic)).Delay(pause)
            .Then(() => Grow(BtnLanguage)).Delay(Time)
            .OnEnd(() => IsMoving = false);
    }

    private void Close()
    {
        IsMoving = true;
        float pause = PauseShare * Time;
        // The buttons go in the reverse order of Open, and the background shrinks together with
        // the music button. The last delay covers the whole shrinking of the sound button, so
        // BecomeClosed doesn't cut it short.
        InTurn()
            .Then(() => Shrink(BtnLanguage)).Delay(pause)
            .Then(() =>
            {
                Shrink(BtnMusic);
                BackgroundRect.SizeTo(s_closedSize, Time);
            }).Delay(pause)
            .Then(() => Shrink(BtnSound)).Delay(Time)
            .OnEnd(BecomeClosed);
    }

    private void BecomeClosed()
    {
        // Sets the closed state outright, without tweens, so it serves both as the starting state
        // and as the end of Close. Scale zero is where Grow begins.
        foreach (SceneObject button in new[] { BtnSound, BtnMusic, BtnLanguage })
        {
            button.Scale = Vector3.Zero;
            button.Active = false;
        }
        BackgroundRect.Size = s_closedSize;
        Background.Active = false;
        IsMoving = false;
    }

    private void Grow(SceneObject button)
    {
        Fade(button, 1, Time);
        // OutBack swings a little past full size before it settles; InBack in Shrink swells a
        // little first.
        button.ScaleTo(1, Time).Ease(Ease.OutBack);
    }

    private void Shrink(SceneObject button)
    {
        Fade(button, 0, Time);
        button.ScaleTo(0, Time).Ease(Ease.InBack);
    }

    private void Fade(SceneObject button, float alpha, float seconds)
    {
        // Inactive images are included, so that a hidden one has the right alpha when it is
        // switched on later.
        foreach (Image image in button.FindAll<Image>(inactive: true))
        {
            image.FadeTo(alpha, seconds);
        }
    }
}
