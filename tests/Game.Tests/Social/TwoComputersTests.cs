using Config;
using Microsoft.AspNetCore.Builder;
using TavinWendle.Server;

namespace TavinWendle.Tests.Social;

/// <summary>One player with an account, two computers and the server program between them.</summary>
public sealed class TwoComputersTests : IAsyncLifetime
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("tavin");
    private readonly SqliteStore m_store;
    private readonly WebApplication m_server;
    private Computer m_desk = null!;
    private Computer m_sofa = null!;

    public TwoComputersTests()
    {
        m_store = new SqliteStore(Database);
        m_server = BackendServer.Build(["--urls", "http://127.0.0.1:0"], m_store, TimeProvider.System);
    }

    private string Database => Path.Combine(m_folder.FullName, "players.db");

    public async ValueTask InitializeAsync()
    {
        await m_server.StartAsync();
        m_desk = new Computer(m_server.Urls.Single(), seed: 1);
        m_sofa = new Computer(m_server.Urls.Single(), seed: 2);
        m_desk.LogIn("Tavin");
        m_desk.Rename("Tom");
        m_desk.Win(500);
    }

    public async ValueTask DisposeAsync()
    {
        m_desk.Dispose();
        m_sofa.Dispose();
        await m_server.DisposeAsync();
        m_store.Dispose();
        m_folder.Delete(recursive: true);
    }

    /// <summary>He has left the question open on one computer, and won a thousand coins on the other one.</summary>
    [Theory]
    [InlineData("ButtonLocal")]
    [InlineData("ButtonReplace")]
    public void The_newest_game_is_shown_before_anything_is_written_over_it(string answer)
    {
        m_sofa.TakeWord(m_desk.GiveWord());
        m_sofa.Choose("ButtonReplace");
        Assert.Equal((500, "Tom", m_desk.Account), (m_sofa.Coins, m_sofa.Name, m_sofa.Account));

        m_sofa.Win(10);
        m_desk.Win(1);
        m_desk.OpenChoice();
        Assert.Equal((501, "510"), (m_desk.Coins, m_desk.CoinsOffered));

        m_sofa.Win(1000);
        m_desk.Choose(answer);
        Assert.Equal((1510, "1510", 1510), (m_sofa.Coins, m_desk.CoinsOffered, CoinsIn(m_desk.Account)));
        m_desk.Choose("ButtonReplace");
        Assert.Equal((1510, ""), (m_desk.Coins, m_desk.CoinsOffered));
    }

    [Fact]
    public void Computers_with_a_copied_data_folder_write_over_no_game_of_each_other()
    {
        using Computer attic = m_desk.CopyFolder();
        m_desk.Win(1000);
        attic.Win(1);
        Assert.Equal((1500, 501, 1500), (m_desk.Coins, attic.Coins, CoinsIn(m_desk.Account)));
        attic.OpenChoice();
        Assert.Equal("1500", attic.CoinsOffered);
        using Computer cellar = attic.CopyFolder();
        attic.Choose("ButtonLocal");

        m_desk.Win(1);
        cellar.Win(2);
        Assert.Equal((1501, 503, 501), (m_desk.Coins, cellar.Coins, CoinsIn(m_desk.Account)));
        m_desk.OpenChoice();
        Assert.Equal("501", m_desk.CoinsOffered);
    }

    [Fact]
    public void Nor_do_they_if_it_was_copied_before_the_first_login()
    {
        using Computer attic = m_sofa.CopyFolder();
        m_sofa.LogIn("Eva");
        string word = m_sofa.GiveWord();
        m_sofa.Win(7);
        attic.TakeWord(word);
        attic.Win(1);
        Assert.Equal(("7", 7), (attic.CoinsOffered, CoinsIn(m_sofa.Account)));
    }

    [Fact]
    public void A_game_that_never_heard_of_its_own_copy_knows_it_all_the_same()
    {
        string account = m_desk.Account;
        using Computer again = m_desk.KillAfterWin(7, () => CoinsIn(account) == 507);
        again.Win(1);
        Assert.Equal((509, 509), (again.Coins, CoinsIn(account)));
    }

    [Fact]
    public void A_computer_that_the_server_has_lost_comes_in_again()
    {
        string account = m_desk.Account;
        using SqliteStore operators = new(Database);
        string backup = operators.Read("accounts", account)!;
        m_sofa.TakeWord(m_desk.GiveWord());
        m_sofa.Choose("ButtonReplace");
        operators.Write("accounts", account, backup);

        m_sofa.Win(7);
        Assert.Equal("account.code.refused.message", m_sofa.Trouble);
        m_sofa.LogOut();
        m_sofa.LogIn("Tom");
        Assert.Equal("", m_sofa.Account);
        m_sofa.LogIn("Tom");
        m_sofa.Win(1);
        Assert.Equal((508, 500), (CoinsIn(m_sofa.Account), CoinsIn(account)));

        // Or he goes on with the other one's account.
        m_sofa.LogOut();
        m_sofa.TakeWord(m_desk.GiveWord());
        Assert.Equal((account, "500"), (m_sofa.Account, m_sofa.CoinsOffered));

        // By the name under which he finds it again: "Tom" leads to the other account here.
        string name = m_sofa.Name;
        m_sofa.LogOut();
        m_sofa.LogIn(name);
        Assert.Equal(("Tom 2", account), (name, m_sofa.Account));
    }

    /// <summary>The coins of the game that lies in the account.</summary>
    private int CoinsIn(string account)
    {
        using SqliteStore store = new(Database);
        ConfigHandler copy = new(encoded: false, AutoSaveMode.Disabled);
        Assert.True(copy.LoadFromString(store.Read("progress", account)!.Split('\n', 2)[1]));
        return copy.Data.GetValue(UMFields.Balance(CurrencyType.Coin));
    }
}
