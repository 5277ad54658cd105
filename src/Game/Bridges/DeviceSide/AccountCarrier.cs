namespace TavinWendle;

/// <summary>
/// Carries the player's account to his other machine: one shows a word, the other one takes it. Both must know the same
/// backend, so it is not possible with the one inside the program.
/// </summary>
internal static class AccountCarrier
{
    private const int TimeOut = 10;

    public static bool IsPossible => !Request.IsServed(NetworkUtils.Instance.Settings.Host);

    public static void Give(Action onClosed) => NetworkUtils.Instance.PostToBackend("user/give-code", null, answer =>
        Tell("give", answer.IsOk ? $"{answer.ResultAsJson?["code"]}" : null, onClosed), TimeOut);

    /// <summary>Answers the account's id, or nothing if the player has changed his mind or the word.</summary>
    public static void Take(string key, Action<string?> onAnswer) => AccountPanel.Show("code", "", asksForFriends: false, canSignOut: false, typed =>
    {
        if (typed.Choice != AccountChoice.Accept)
        {
            onAnswer(null);
            return;
        }
        Dictionary<string, string?> fields = new() { ["code"] = typed.Name, ["social_token"] = key };
        NetworkUtils.Instance.PostToBackend("user/take-code", fields, answer =>
        {
            string? id = answer.IsOk ? $"{answer.ResultAsJson?["user_id"]}" : null;
            Tell("take", id, () => onAnswer(id));
        }, TimeOut);
    });

    private static void Tell(string what, string? result, Action onClosed) =>
        TextPage.ShowNote($"account.code.{(result is null ? "failed" : what)}", onClosed, result);
}
