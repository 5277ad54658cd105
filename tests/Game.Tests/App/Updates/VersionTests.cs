/*
 * Checks what a player is told about the version of the game, and how answers of the backend are
 * read. The constructor registers a handler for the test address that notes each request in
 * m_asked and replies with whatever m_answer holds at that moment. Ask sets the answer, starts a
 * check and lets two frames pass for the reply to arrive. Restart drops the UpdatesManager, so
 * that the next check has to begin with what UserManager has kept.
 */
using Backend;

namespace TavinWendle.Tests;

public sealed class VersionTests : IDisposable
{
    private readonly HeadlessGame m_game = new();
    private readonly List<string> m_asked = [];
    private string m_answer = "";

    public VersionTests()
    {
        UserManagerInitializer.Execute();
        NetworkUtils.Instance.Init(new BackendSettings { Host = "test://backend", Protocol = "v2" });
        Request.Serve("test://backend", request =>
        {
            m_asked.Add(request.Address);
            // m_answer is read when the request is served, so a test can change the reply without
            // registering the address again.
            return Answer.Ok(m_answer, new Dictionary<string, string> { ["date"] = "Tue, 14 May 2024 09:00:00 GMT" });
        });
    }

    public void Dispose() => m_game.Dispose();

    /// <summary>The lowest welcome version, the newest one, and what the player of 2.0.007 is told.</summary>
    [Theory]
    [InlineData("2.0.1", "2.0.1", ForcedUpdateAction.Forced)]
    [InlineData("1.9.9", "2.0.008", ForcedUpdateAction.Soft)]
    [InlineData("1.0.0", "2.0.007", ForcedUpdateAction.Skip)]
    [InlineData("10.0.0", "10.0.0", ForcedUpdateAction.Skip)]
    [InlineData("0", "9.0.0", ForcedUpdateAction.Skip)]
    public void An_old_game_is_told_to_update(string lowest, string newest, ForcedUpdateAction action)
    {
        Ask(lowest, newest);
        // The cases fit an order by text: 2.0.1 comes after 2.0.007 because 1 follows 0, and
        // 10.0.0 comes before it because 1 precedes 2. A lowest version of 0 asks nothing of the
        // player, even with 9.0.0 as the newest.
        Assert.Equal(action, UpdatesManager.Instance.PendingForcedUpdate!.Action);
    }

    /// <summary>The first stands in the project's settings, the second in the code.</summary>
    [Fact]
    public void Players_read_the_version_by_which_updates_come() =>
        Assert.Equal(typeof(Versions).Assembly.GetName().Version!.ToString(3), Version.Parse(Versions.GAME).ToString());

    /// <summary>What a server says later, and what the player is told then.</summary>
    [Theory]
    [InlineData("1", ForcedUpdateAction.Skip)]
    [InlineData("3", ForcedUpdateAction.Forced)]
    [InlineData(null, ForcedUpdateAction.Forced)]
    public void A_game_that_is_too_old_is_told_so_again_until_it_is_welcome(string? later, ForcedUpdateAction then)
    {
        Ask("3", "3");
        Restart();
        // Text that is not JSON stands for a server without a usable answer. It must not lift a
        // verdict that was kept.
        m_answer = later is null ? "no json" : AnswerOf(later, later);
        UpdatesManager.Instance.CheckForcedUpdate();
        // No frame has passed since the check, so this verdict is the kept one and not the
        // server's.
        Assert.Equal(ForcedUpdateAction.Forced, UpdatesManager.Instance.PendingForcedUpdate!.Action);
        m_game.Frame();
        m_game.Frame();
        Assert.Equal(then, UpdatesManager.Instance.PendingForcedUpdate!.Action);

        // Kept for the next start too.
        Restart();
        UpdatesManager.Instance.CheckForcedUpdate();
        // Again read before any reply can come, so a later welcome must have been kept just as a
        // refusal is.
        Assert.Equal(then, UpdatesManager.Instance.PendingForcedUpdate!.Action);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Neither_another_version_nor_a_game_without_a_server_is_held(bool isAtHome)
    {
        // Leaves a forced update behind, which would hold the player at the next check if nothing
        // changed.
        Ask("3", "3");
        Restart();
        if (isAtHome)
        {
            NetworkUtils.Instance.Init(new BackendSettings { Host = LocalBackend.Address, Protocol = "v2" });
        }
        else
        {
            // The kept verdict now belongs to a version other than the running one, so it no
            // longer applies.
            Config.UserManager.Instance.SetValue("PendingForced/current_version", "1.0");
        }
        UpdatesManager.Instance.CheckForcedUpdate();
        // Looked at before a frame passes, so null means that the kept verdict was passed over.
        Assert.Null(UpdatesManager.Instance.PendingForcedUpdate);
    }

    [Fact]
    public void Without_an_answer_nobody_is_bothered()
    {
        m_answer = "no json";
        UpdatesManager.Instance.CheckForcedUpdate();
        m_game.Frame();
        m_game.Frame();
        Assert.Null(UpdatesManager.Instance.PendingForcedUpdate);
        Ask("1", "1");
        // The useless first answer does not stop the second check from asking again.
        Assert.Equal(2, m_asked.Count);
    }

    /// <summary>The answer, and whether it counts with its result or its error and code.</summary>
    [Theory]
    [InlineData("""{"result":{"message":"ok empty"}}""", true, "ok empty", "", -1)]
    [InlineData("""{"result":{"message":{"a":1}}}""", true, """{"a":1}""", "", -1)]
    [InlineData("""{"error":{"message":"who?","code":666001},"result":{"message":"ok"}}""", false, "", "who?", 666001)]
    [InlineData("""{"other":1}""", false, "", "", -1)]
    [InlineData("[1]", false, "", "", -1)]
    public void Answers_are_read(string text, bool isOk, string result, string error, int code)
    {
        m_answer = text;
        BackendResponse? response = null;
        NetworkUtils.Instance.PostToBackend("/any", null, answer => response = answer, 10);
        // The reply is handed over during the frames, and until then response is null.
        m_game.Frame();
        m_game.Frame();
        // An error outweighs a result that comes with it, a result that is an object is given as
        // its JSON text, and the code is -1 where none was sent. Even an unreadable answer is no
        // connection error, since the server did reply.
        Assert.Equal((isOk, result, error, code, false), (response!.IsOk, response.ResultAsText, response.ErrorAsText, response.Code, response.IsConnectionError));
        Assert.Equal(["test://backend/v2/any"], m_asked);
    }

    /// <summary>
    /// UserManager lives on in memory, so nothing needs saving before this kind of restart.
    /// </summary>
    private static void Restart() => RunningGame.ForgetSingle<UpdatesManager>();

    private static string AnswerOf(string lowest, string newest) =>
        Json.Write(new { result = new { message = new { min_version = lowest, last_version = newest } } });

    /// <summary>
    /// Returns after the reply has been dealt with, so the verdict can be read straight away.
    /// </summary>
    private void Ask(string lowest, string newest)
    {
        m_answer = AnswerOf(lowest, newest);
        UpdatesManager.Instance.CheckForcedUpdate();
        m_game.Frame();
        m_game.Frame();
    }
}
