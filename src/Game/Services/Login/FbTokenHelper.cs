/*
 * Brings the network's access token from the device into SocialNetwork. The properties ask the
 * device anew at each read, GetAccessToken gathers and checks the parts, and
 * SyncPlinthFbWithNative stores the outcome.
 */
using System.Globalization;

namespace TavinWendle;

/// <summary>The player signs in to the network on the device; this brings the game in line with it.</summary>
public static class FbTokenHelper
{
    private const string Device = "com.quorvanegames.qvnplinthandroid.qvnRavePlinthWrapperTavinWendle";

    public static string? TokenString => DeviceBridge.Call<string?>(Device, "GetFBAccessTokenTokenString");

    public static string? UserId => DeviceBridge.Call<string?>(Device, "GetFBAccessTokenUserId");

    /// <summary>
    /// The device gives whole seconds as text. Null or empty text becomes MinValue, which
    /// GetAccessToken treats as a missing part; text that is no number throws.
    /// </summary>
    public static DateTime ExpireDate => DeviceBridge.Call<string?>(Device, "GetFBAccessTokenExpireDate") is { Length: > 0 } seconds
        ? UnixTimeStampToDateTime(long.Parse(seconds, CultureInfo.InvariantCulture)) : DateTime.MinValue;

    public static List<string> Permissions => TokenString.DeserializePlainStringToList(",");

    /// <summary>A moment that no date can tell is the last or the first one.</summary>
    public static DateTime UnixTimeStampToDateTime(long seconds)
    {
        long most = (DateTime.MaxValue - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;
        long least = (DateTime.MinValue - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;
        // AddSeconds would throw outside these bounds, so the value is cut to them first. 0 gives
        // the Unix epoch itself.
        return seconds > most ? DateTime.MaxValue : seconds < least ? DateTime.MinValue : DateTime.UnixEpoch.AddSeconds(seconds);
    }

    public static SocialAccessToken? GetAccessToken()
    {
        try
        {
            SocialAccessToken token = new(TokenString ?? "", UserId ?? "", ExpireDate, Permissions);
            // The throw is caught just below, so a missing part ends like a failed read: with a
            // warning and null.
            return token is { TokenString.Length: > 0, UserId.Length: > 0, Permissions.Count: > 0 } && token.ExpireDate != DateTime.MinValue
                ? token : throw new InvalidOperationException("a part is missing");
        }
        catch (Exception error)
        {
            Log.Warning($"Can't parse AccessToken data from native: {error.Message}");
            return null;
        }
    }

    /// <summary>
    /// Null is stored as well, so a failed read replaces the former token.
    /// </summary>
    public static SocialAccessToken? SyncPlinthFbWithNative() => SocialNetwork.Instance.CurrentAccessToken = GetAccessToken();
}
