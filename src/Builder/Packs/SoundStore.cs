namespace TavinWendle.Builder;

internal sealed class SoundStore
{
    public string KeyOf(ShelfFile file) => file.File.Hash;

    public byte[] Get(ShelfFile file) => [];
}
