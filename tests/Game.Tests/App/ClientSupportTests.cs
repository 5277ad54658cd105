using Backend;
using Config;

namespace TavinWendle.Tests;

/// <summary>Somebody mends a player's progress from afar.</summary>
public sealed class ClientSupportTests : IDisposable
{
    private const int Before = 700;

    private readonly HeadlessGame m_game = new();

    public ClientSupportTests()
    {
        InstalledPacks.OpenAll("hd");
        ResourceTables.Load();
        UserManagerInitializer.Execute();
        Localizator.Instance.CurrentLanguage = "en-US";
        UserManager.Instance.SetValue(UMFields.Balance(CurrencyType.Coin), Before);
    }

    private static int Coins => CurrencyHelper.GetResourceAmount(CurrencyType.Coin);

    public void Dispose() => m_game.Dispose();

    [Theory]
    [InlineData("{'method':'fields','version':'*','setLevel':'0','data':{'fields':[{'p':'Coin','v':'50','t':'Config.ObscuredIntValue','a':'+'}]}}", 750, null)]
    [InlineData("{'method':'fields','version':'*','setLevel':'5','data':{'fields':[{'p':'New/Deep/One','v':'4','t':'Config.IntValue','a':'add'},{'p':'Coin','v':'9','t':'Config.ObscuredIntValue','a':'='}]}}", 9, null)]
    [InlineData("{'method':'fields','version':'*','setLevel':'0','data':{'fields':[{'p':'Coin','v':'5','t':'Config.ObscuredIntValue','a':'='},{'p':'Name','v':'x','t':'Config.StringValue','a':'+'}]}}", Before, "3")]
    [InlineData("{'method':'fields','version':'*','setLevel':'0','data':{'fields':[{'p':'Coin','v':'5','t':'System.IO.FileInfo','a':'='}]}}", Before, "4")]
    [InlineData("{'method':'fields','version':'*','setLevel':'no level','data':{'fields':[{'p':'Coin','v':'5','t':'Config.ObscuredIntValue','a':'='}]}}", Before, "3")]
    [InlineData("{'method':'fields','version':'*','setLevel':'0','data':{'fields':[{'p':'New/Box','v':'<item/>','t':'Config.Container','a':'='}]}}", Before, "4")]
    [InlineData("{'method':'full','version':'*','data':'<config></config>'}", Before, "3")]
    [InlineData("{'method':'full','version':'*','data':'<config'}", Before, "4")]
    [InlineData("{'method':'full','version':'1.0','data':''}", Before, "1.0")]
    [InlineData("{'method':'dance','version':'*'}", Before, "3")]
    [InlineData("nothing", Before, "2")]
    public void A_repair_holds_or_changes_nothing(string update, int coins, string? reason)
    {
        ClientSupportDef def = new() { Id = "1", Data = $"{{\"configUpdate\":{update.Replace('\'', '"')}}}" };
        bool isApplied = ClientSupport.ApplyChangesToConfig(def, out string? error);
        Assert.Equal((reason is null, coins), (isApplied, Coins));
        Assert.Equal(reason is null, error is null);
        Assert.Contains(reason ?? "", error ?? "");
        if (update.Contains("Deep"))
        {
            Assert.Equal((4, "5"), (UserManager.Instance.GetValue<int>("New/Deep/One"), LevelsController.Instance.GetLastUnlockedLevelId()));
        }
    }
}
