namespace TavinWendle;

/// <summary>Leads to the pack for new players while it is sold.</summary>
public sealed class StarterPackButton : Component
{
    private StarterPackTimer? m_timer;
    private int m_shownSeconds;

    [Required, Doc("The time that is left.")] public Text TimerLabel { get; set; } = null!;

    public void OnClick()
    {
        GameSoundManager.PlayButtonClickEffect();
        DialogShop.CreateAndShow(ShopType.All)?.IsBosterOpen = true;
    }

    public void CheckRemove()
    {
        if (m_timer is { } timer && !timer.IsActive())
        {
            Host.Destroy();
        }
    }

    protected override void OnCreated()
    {
        if (GameData.Instanse.Packs.FirstOrDefault() is { IsActive: true } pack)
        {
            m_timer = new StarterPackTimer(pack.Delay);
            CheckRemove();
        }
        else
        {
            Host.Destroy();
        }
    }

    protected override void OnFrame()
    {
        if (m_timer is { } timer)
        {
            CheckRemove();
            int seconds = (int)timer.Update().TotalSeconds;
            if (seconds != m_shownSeconds)
            {
                m_shownSeconds = seconds;
                TimerLabel.Value = timer.Time;
            }
        }
    }
}
