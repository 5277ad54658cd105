namespace TavinWendle.Builder;

public static class Program
{
    public static void Main()
    {
    }
}
