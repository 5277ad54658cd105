using System.Security.Cryptography;
using System.Text;

namespace TavinWendle;

/// <summary>
/// Scrambles data files, so that nobody changes them by accident. It keeps nothing secret.
/// </summary>
public static class CipherUtility
{
    /// <summary>The tool that writes the data files uses the same sixteen signs.</summary>
    private const string Key = "AcornsAndCocoa!7";

    private const int Rounds = 600_000;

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

    /// <summary>For texts that others must not read: with a block cipher of the caller's choice, by a password.</summary>
    public static string Encrypt(string text, string password, string salt, SymmetricAlgorithm cipher)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        using ICryptoTransform transform = WithKey(cipher, password, salt).CreateEncryptor();
        return Convert.ToBase64String(transform.TransformFinalBlock(bytes, 0, bytes.Length));
    }

    public static string Decrypt(string text, string password, string salt, SymmetricAlgorithm cipher)
    {
        byte[] bytes = Convert.FromBase64String(text);
        using ICryptoTransform transform = WithKey(cipher, password, salt).CreateDecryptor();
        return Encoding.UTF8.GetString(transform.TransformFinalBlock(bytes, 0, bytes.Length));
    }

    private static SymmetricAlgorithm WithKey(SymmetricAlgorithm cipher, string password, string salt)
    {
        int keyLength = cipher.KeySize / 8;
        int blockLength = cipher.BlockSize / 8;
        byte[] made = Rfc2898DeriveBytes.Pbkdf2(password, Encoding.UTF8.GetBytes(salt), Rounds, HashAlgorithmName.SHA256, keyLength + blockLength);
        (cipher.Key, cipher.IV) = (made[..keyLength], made[keyLength..]);
        return cipher;
    }
}
