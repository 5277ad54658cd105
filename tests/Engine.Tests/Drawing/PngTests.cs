/*
 * Checks the PNG code both ways: pixels that it writes must read back unchanged, and files with
 * other colour types and row filters must be understood. Cut-off files must give null and not
 * throw.
 */
namespace TavinWendle.Tests;

public class PngTests
{
    [Fact]
    public void What_is_written_reads_back_the_same()
    {
        byte[] pixels = new byte[5 * 3 * 4];
        for (int i = 0; i < pixels.Length; i += 4)
        {
            // Alpha climbs by 16 per pixel from 0 to 224, with red equal to it and green half of
            // it, so no colour exceeds its alpha.
            byte alpha = (byte)(i * 4);
            (pixels[i], pixels[i + 1], pixels[i + 3]) = (alpha, (byte)(alpha / 2), alpha);
        }
        using MemoryStream file = new();
        Png.Write(file, 5, 3, pixels);
        (int width, int height, byte[] read) = Png.Read(file.ToArray())!.Value;
        Assert.Equal((5, 3), (width, height));
        Assert.Equal(pixels, read);
    }

    /// <summary>Six by four points that fade from row to row: in colours, by a palette, and in grey.</summary>
    [Theory]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAYAAAAECAIAAAAiZtkUAAAAHUlEQVQI12P4z8CAhhhWMYSiIYZQhlVoiAFD338AjOkX6TL9v28AAAAASUVORK5CYII=", "AA0055FF")]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAYAAAAECAMAAACa2r5xAAAADFBMVEX/AACqAFVVAKoAAP9QAAc5AAAAFUlEQVQI12NggABGMGBgAgMGZjAAAAFCACVBi8BXAAAAAElFTkSuQmCC", "AA0055FF")]
    [InlineData("iVBORw0KGgoAAAANSUhEUgAAAAYAAAAECAAAAACIbxGfAAAAHUlEQVQI1yXBMQEAAAyDsJrEJCbZsWRVNVUdAOwd7S4L9ZQ/HfsAAAAASUVORK5CYII=", "AAAAAAFF")]
    public void Other_programs_write_their_rows_in_other_ways(string file, string secondRow)
    {
        byte[] bytes = Convert.FromBase64String(file);
        // Pixels have four bytes, so the second row of six begins at byte 24.
        Assert.Equal(secondRow, Convert.ToHexString(Png.Read(bytes)!.Value.Pixels, 6 * 4, 4));
        // Even the longest piece lacks 21 bytes, more than the closing chunk of 12.
        for (int length = 0; length < bytes.Length - 20; length++)
        {
            Assert.Null(Png.Read(bytes.AsSpan(0, length)));
        }
    }
}
