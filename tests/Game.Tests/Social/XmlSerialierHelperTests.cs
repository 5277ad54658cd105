using Social;

namespace TavinWendle.Tests.Social;

public class XmlSerialierHelperTests
{
    [Fact]
    public void What_is_written_can_be_read()
    {
        string text = XmlSerialierHelper.Serialize(new List<string> { "Ä < B", "" })!;
        Assert.StartsWith("<ArrayOfString>", text);
        Assert.Equal(["Ä < B", ""], XmlSerialierHelper.Deserialize<List<string>>(text)!);
        Assert.Throws<InvalidOperationException>(() => XmlSerialierHelper.Deserialize<int>(text));
        Assert.Null(XmlSerialierHelper.Deserialize<string>(XmlSerialierHelper.Serialize(null)));
    }
}
