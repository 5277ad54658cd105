namespace TavinWendle;

/// <summary>
/// Carries the player's account to his other machine: one shows a word, the other one takes it. Both must know the same
/// backend, so it is not possible with the one inside the program.
/// </summary>
internal static class AccountCarrier
{
    private const int TimeOut = 10;

    public static bool IsPossible => !NetworkUtils.Instance.IsAtHome;

    /// <summary>The account learns his name anew: he may have changed it since he logged in.</summary>
    public static void Give(string name, Action onClosed) => SocialUtils.AskAsPlayer(
        answered => NetworkUtils.Instance.PostToBackend("user/give-code", new Dictionary<string, string?> { ["name"] = name }, answered, TimeOut),
        answer => Tell("give", answer, "code", _ => onClosed()));

    /// <summary>Answers the account's id and name, or nothing if the player has changed his mind or the word.</summary>
    public static void Take(string key, Action<string?, string> onAnswer) => AccountPanel.Show("code", "", asksForFriends: false, canSignOut: false, canTake: false, typed =>
    {
        if (typed.Choice != AccountChoice.Accept)
        {
            onAnswer(null, "");
            return;
        }
        Dictionary<string, string?> fields = new() { ["code"] = typed.Name, ["social_token"] = key };
        NetworkUtils.Instance.PostToBackend("user/take-code", fields, answer => Tell("take", answer, "user_id", id => onAnswer(id, $"{answer.ResultAsJson?["name"]}")), TimeOut);
    });

    /// <summary>Only a backend that has answered can find a word wrong.</summary>
    private static void Tell(string what, BackendResponse answer, string member, Action<string?> onClosed)
    {
        string? result = answer.IsOk ? $"{answer.ResultAsJson?[member]}" : null;
        string outcome = answer.IsConnectionError ? "silent" : answer.Code == SocialResponse.NotLoggedIn ? "refused" : result is null ? "failed" : what;
        TextPage.ShowNote($"account.code.{outcome}", () => onClosed(result), result);
    }
}
