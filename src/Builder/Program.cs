using TavinWendle.Builder.Art;

namespace TavinWendle.Builder;

public static class Program
{
    public static void Main(string[] arguments)
    {
        if (arguments is ["draw", _, _, ..])
        {
            ContactSheet.Draw(arguments[1..]);
        }
    }
}
