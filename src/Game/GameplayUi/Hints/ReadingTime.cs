namespace TavinWendle;

/// <summary>Words that leave by themselves stay until somebody who has just noticed them has read them.</summary>
internal static class ReadingTime
{
    private const float SecondsToNotice = 1.2f;
    private const float SecondsOfLetter = 0.07f;

    /// <summary>A Chinese, Japanese or Korean sign says as much as several letters.</summary>
    private const float SecondsOfSign = 0.2f;
    private const char FirstSign = '\u1100';

    public static float Of(string words) => SecondsToNotice + words.Sum(static letter => letter < FirstSign ? SecondsOfLetter : SecondsOfSign);
}
