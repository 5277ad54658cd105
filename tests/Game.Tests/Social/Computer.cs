using System.Collections.Concurrent;
using Social;

namespace TavinWendle.Tests.Social;

/// <summary>A computer with the whole program and a data folder of its own. Several play side by side, each on its thread.</summary>
internal sealed class Computer : IDisposable
{
    private const int LongestAnswer = 10_000;

    private readonly BlockingCollection<Action> m_work = [];
    private readonly TestInstallation m_disk;
    private readonly string m_server;
    private HeadlessGame m_game = null!;

    /// <param name="seed">Another one for each computer of a test.</param>
    public Computer(string server, int seed) : this(server, new TestInstallation(seed))
    {
    }

    private Computer(string server, TestInstallation disk)
    {
        m_server = server;
        m_disk = disk;
        new Thread(Play) { IsBackground = true }.Start();
        Do(() =>
        {
            m_game = m_disk.Start();
            Screen.Resize(576, 1024);
            Preferences.SetBool("Publisher/Consent", true);
            RunningGame.Single<BackendChoice>().Address = server;
            FirstScene.Open();
            m_disk.WaitFor(static () => SocialUtils.IsInitilized && VariantLoader.Instance is { IsCommonLoaded: true });
            Live(1);
        });
    }

    public int Coins => Ask(static () => CurrencyHelper.GetResourceAmount(CurrencyType.Coin));

    public string Name => Ask(static () => SocialUtils.SessionUser!.Name!);

    /// <summary>Nothing if nobody is logged in.</summary>
    public string Account => Ask(static () => SocialUtils.IsLoggedInRave ? SocialUtils.SessionUser!.UserId : "");

    /// <summary>Those of the game that he is asked about, or nothing.</summary>
    public string CoinsOffered => Ask(static () => Scene.Find<DialogSync>()?.CountCoins.Value ?? "");

    /// <summary>Key of the words behind the cloud on the map.</summary>
    public string? Trouble => Ask(static () => SyncController.Instance.LastError);

    public void Dispose()
    {
        Do(m_game.Dispose);
        m_work.CompleteAdding();
        m_disk.Dispose();
    }

    /// <summary>Another computer to which he has copied the data folder.</summary>
    public Computer CopyFolder() => new(m_server, Ask(m_disk.Copy));

    /// <summary>The same one, whose game was killed before it heard that its copy has arrived. It has won a coin more by then.</summary>
    public Computer KillAfterWin(int coins, Func<bool> hasArrived) => new(m_server, Ask(() =>
    {
        CurrencyHelper.AddReward(CurrencyType.Coin, coins, "test", isUseFallback: false);
        SyncController.Instance.OnImportantEvent(isForce: true);
        Assert.True(SpinWait.SpinUntil(hasArrived, LongestAnswer));
        CurrencyHelper.AddReward(CurrencyType.Coin, 1, "test", isUseFallback: false);
        Config.UserManager.ForceSave();
        return m_disk.Copy();
    }));

    public void LogIn(string name) => Do(() =>
    {
        AccountPanel panel = OpenPanel(static () => Scene.Find<MainScreenController>()!.BtnConnect.OnClick());
        panel.NameField.Value = name;
        panel.Friends.IsOn = false;
        panel.OnAccept();
        Live(3);
    });

    public void LogOut() => Do(() =>
    {
        OpenPanel(static () => SocialUtils.ManageProfile(static () => { })).OnSignOut();
        Live(3);
    });

    public void Rename(string name) => Do(() =>
    {
        AccountPanel panel = OpenPanel(static () => SocialUtils.ManageProfile(static () => { }));
        panel.NameField.Value = name;
        panel.OnAccept();
        Live(1);
    });

    public string GiveWord() => Ask(() =>
    {
        OpenPanel(static () => SocialUtils.ManageProfile(static () => { })).OnElsewhere();
        Live(0.5);
        TextPage page = Scene.Find<TextPage>()!;
        page.OnButtonClose();
        Live(0.5);
        Scene.Find<AccountPanel>()!.OnButtonClose();
        Live(0.5);
        return page.Message.Value.Split('\n')[0];
    });

    public void TakeWord(string word) => Do(() =>
    {
        AccountPanel panel = OpenPanel(static () => Scene.Find<MainScreenController>()!.BtnConnect.OnClick());
        panel.Friends.IsOn = false;
        panel = OpenPanel(panel.OnElsewhere);
        panel.NameField.Value = word;
        panel.OnAccept();
        Live(0.5);
        Scene.Find<TextPage>()!.OnButtonClose();
        Live(3);
    });

    /// <summary>As after a chest: the account hears of it at once.</summary>
    public void Win(int coins) => Do(() =>
    {
        CurrencyHelper.AddReward(CurrencyType.Coin, coins, "test", isUseFallback: false);
        SyncController.Instance.OnImportantEvent(isForce: true);
        Live(3);
    });

    public void OpenChoice() => Do(() =>
    {
        SyncButton.OnAvailableClick();
        Live(3);
    });

    /// <summary>Presses that button of the two games, and YES.</summary>
    public void Choose(string button) => Do(() =>
    {
        Scene.Find<DialogSync>()!.OnClick(button);
        Live(2);
        Scene.Find<DialogMessageBox>()!.Host.FindAll<Button>().First(static one => one.Host.GetComponent<ButtonScript>() is not null).Press();
        Live(8);
    });

    private void Play()
    {
        foreach (Action work in m_work.GetConsumingEnumerable())
        {
            work();
        }
    }

    private AccountPanel OpenPanel(Action open)
    {
        open();
        Live(0.5);
        return Scene.Find<AccountPanel>()!;
    }

    /// <summary>Time stands still while the server thinks.</summary>
    private void Live(double seconds)
    {
        for (double left = seconds; left > 0; left -= HeadlessGame.FrameLength)
        {
            for (int i = 0; i < LongestAnswer && Request.PostsUnderWay > 0; i++)
            {
                Thread.Sleep(1);
                m_game.Frame(0.00001);
            }
            m_game.Frame();
        }
    }

    private void Do(Action play) => Ask(() =>
    {
        play();
        return true;
    });

    private T Ask<T>(Func<T> play)
    {
        TaskCompletionSource<T> answer = new();
        m_work.Add(() =>
        {
            try
            {
                answer.SetResult(play());
            }
            catch (Exception error)
            {
                answer.SetException(error);
            }
        });
        return answer.Task.GetAwaiter().GetResult();
    }
}
