using System.Text;

namespace TavinWendle;

/// <summary>
/// Scrambles data files, so that nobody changes them by accident. It keeps nothing secret.
/// </summary>
public static class CipherUtility
{
    /// <summary>The tool that writes the data files uses the same sixteen signs.</summary>
    private const string Key = "AcornsAndCocoa!7";

    public static string XOR(string input) => string.Create(input.Length, input, static (result, text) =>
    {
        for (int i = 0; i < result.Length; i++)
        {
            result[i] = (char)(text[i] ^ Key[i % Key.Length]);
        }
    });

    public static string Encrypt(string text) => XOR(text);

    public static string Decrypt(string text) => XOR(text);

    public static string GetString(byte[] bytes) => Encoding.UTF8.GetString(bytes);
}
