using System.Buffers.Binary;

namespace TavinWendle.Tests;

public class TextTests
{
    [Fact]
    public void A_size_tag_beats_the_automatic_size()
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 500, 100);
        text.AutoSize = true;
        text.Value = "<size=36.5>ab</size>";
        Assert.All(text.Block.Signs, static sign => Assert.Equal(36.5f, sign.Size));
    }

    [Theory]
    [InlineData("a <b> 1<2 <foo>", "a  1<2 <foo>")]
    [InlineData("<color=#ff0000>red</color> <color=\"blue\">x", "red x")]
    [InlineData("<color=nothing>x</color>", "<color=nothing>x")]
    [InlineData("<sprite name=coin>", "<sprite name=coin>")]
    [InlineData("<align=left>\"<size=50%>a</size>\"</align>", "\"a\"")]
    public void Only_tags_disappear(string value, string shown)
    {
        using Studio studio = new();
        List<TextSign> signs = [];
        TextTags.Read(value, signs);
        Assert.Equal(shown, string.Concat(signs.Select(static sign => (char)sign.Sign)));
    }

    [Fact]
    public void Bold_begins_at_its_tag()
    {
        using Studio studio = new();
        List<TextSign> signs = [];
        TextTags.Read("a<b>b</b>c", signs);
        Assert.Equal([false, true, false], signs.Select(static sign => sign.Style.IsBold));
    }

    [Fact]
    public void Letters_show_nothing_of_those_that_lay_in_their_place_before()
    {
        const int Rounding = 2;
        Assert.InRange(Draw(onUsedPages: false).Zip(Draw(onUsedPages: true), static (one, other) => Math.Abs(one - other)).Max(), 0, Rounding);

        static byte[] Draw(bool onUsedPages)
        {
            using Studio studio = new(400, 200);
            Text text = Studio.Box<Text>(Studio.Canvas().Host, 4000, 1000);
            text.Value = "THE QUICK BROWN FOX JUMPS OVER A LAZY DOG";
            for (text.FontSize = 150; onUsedPages && RunningGame.Single<Letters>().Version == 0; text.FontSize++)
            {
                studio.Game.Frame();
            }
            (text.Value, text.FontSize, text.Outline, text.Host.Rotation) = ("PLAY 7", 150, 6, new Vector3(0, 0, 3));
            studio.Game.Seconds(0.1);
            return studio.Display.Read(null);
        }
    }

    [Theory]
    [InlineData("en", "<b>é</b>ij я", "<b>É</b>IJ Я")]
    [InlineData("tr", "Işık <b>iki</b>", "IŞIK <b>İKİ</b>")]
    [InlineData("az", "Bir qız", "BİR QIZ")]
    [InlineData("de", "Große Füße", "GROSSE FÜSSE")]
    [InlineData("el", "Ήχος, ρυθμίσεις", "ΗΧΟΣ, ΡΥΘΜΙΣΕΙΣ")]
    public void Capitals_are_those_of_the_language_in_which_a_text_was_written_last(string language, string value, string shown)
    {
        using Studio studio = new();
        SceneObject canvas = Studio.Canvas().Host;
        (Text title, Text expected) = (Studio.Box<Text>(canvas, 1000, 100), Studio.Box<Text>(canvas, 1000, 100));
        (title.Capitals, title.Value) = (true, value);
        title.Rebuild();
        Lettering.Language = language;
        (title.Value, expected.Value) = (value, shown);
        Assert.Equal(expected.Block.Signs, title.Block.Signs);
    }

    [Fact]
    public void Automatic_size_is_the_largest_that_fits()
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 200, 60);
        text.Value = "A bridge for supper";
        text.AutoSize = true;
        text.MaxSize = 60;
        text.Rebuild();
        float size = text.ShownSize;

        text.AutoSize = false;
        text.FontSize = size;
        Assert.True(text.PreferredSize is { X: <= 200.1f, Y: <= 60.1f });
        text.FontSize = size + 0.5f;
        Assert.False(text.PreferredSize is { X: <= 200.1f, Y: <= 60.1f });
    }

    [Theory]
    [InlineData(Align.Center, 2, 2, 1)]
    [InlineData(Align.Left, 2, 2, 1)]
    public void Lines_share_their_words(Align align, params int[] wordsOfLines)
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 50, 200);
        text.FontSize = 20;
        text.Align = align;
        text.Value = "o o o o\no";
        Assert.Equal(wordsOfLines, text.Block.Signs.GroupBy(static sign => sign.At.Y).Select(static line => (line.Count() + 1) / 2));
    }

    [Theory]
    [InlineData(31, "I see a boat without ropes. ", "That is a bath in a boat.")]
    [InlineData(18, "Mind the step. ", "It is new today, ", "and so is the door.")]
    [InlineData(11, "줄사다리를 내려 ", "줄 수 있어요. 줄이 ", "있다면요. 사다리도요.")]
    [InlineData(15, "밧줄 없는 배가 보여요. ", "저건 욕조예요. 오리도 있네요.")]
    public void Centred_lines_are_even_and_end_with_a_sentence_rather_than_a_short_word(int room, params string[] lines)
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 1000, 200);
        text.FontSize = 20;
        text.Value = new string(lines[0][0] > 'z' ? '줄' : 'n', room);
        text.Host.Rect!.FullSize = new Vector2(text.PreferredSize.X, 200);
        text.Value = string.Concat(lines);
        int at = 0;
        Assert.Equal(lines, text.Block.Signs.GroupBy(static sign => sign.At.Y).Select(line => text.Value[at..(at += line.Count())]));
    }

    [Theory]
    [InlineData("This house needs 2 more stones. Level 1, stage 2 has some.")]
    [InlineData("Этому дому не хватает 2 камней. Уровень 1, этап 2: там найдёшь.")]
    [InlineData("이 집에는 돌이 2개 더 필요해요. 레벨 1, 2단계에 있어요.", "2단계")]
    public void A_number_stays_with_the_word_before_it(string value, string start = "none") =>
        Assert.DoesNotContain(BreakEverywhere(value).SelectMany(static lines => lines), line => char.IsAsciiDigit(line[0]) && !line.StartsWith(start, StringComparison.Ordinal));

    [Theory]
    [InlineData("車輪が3つ。トロッコは4つだが、4つ目はいつも5か所にいた。もう一度乗るか？", "4つ目", "5か所", "一度")]
    [InlineData("第8关第2阶段有铁。只是看着像草。两个小时内，要一把勺子。", "第2阶段", "两个", "一把")]
    [InlineData("저 천막에 군인이 예순 명이에요. 도끼 세 자루면 존이 도와줄 수 있어요.", "예순 명", "세 자루")]
    public void A_number_stays_with_what_it_counts_by(string value, params string[] counted) =>
        Assert.All(BreakEverywhere(value), lines => Assert.All(counted, one => Assert.Contains(lines, line => line.Contains(one, StringComparison.Ordinal))));

    /// <summary>The lines of a text in each of many widths.</summary>
    private static List<string[]> BreakEverywhere(string value)
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 1000, 500);
        text.FontSize = 20;
        text.Value = value;
        List<string[]> broken = [];
        for (float width = text.PreferredSize.X; width > 140; width -= 3)
        {
            text.Host.Rect!.FullSize = new Vector2(width, 500);
            int at = 0;
            broken.Add([.. text.Block.Signs.GroupBy(static sign => sign.At.Y).Select(line => value[at..(at += line.Count())])]);
        }
        return broken;
    }

    [Fact]
    public void Lines_break_at_blanks_and_between_eastern_signs()
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 100, 200);
        text.FontSize = 20;
        text.LineSpacing = 6;
        text.Value = "one two three four five";
        float lines = text.PreferredSize.Y / 24;
        Assert.InRange(lines, 2, 4);
        text.Value = "a\nb\n";
        Assert.Equal(3 * 24 + 2 * 6, text.PreferredSize.Y, 0.01f);
        text.Value = "日本語の村です日本語の村です";
        Assert.InRange(text.PreferredSize.X, 60, 100);

        // Five signs fit in a line, but the last mark does not begin one.
        text.Value = "村";
        text.FontSize *= 19 / text.PreferredSize.X;
        text.Value = "日本語の村。";
        Assert.Equal(4 * 19, text.PreferredSize.X, 1f);

        // French has a blank before its question mark.
        text.Value = "o ?";
        text.Host.Rect!.FullSize = new Vector2(1, 200);
        Assert.Equal(1.2f * text.FontSize, text.PreferredSize.Y, 0.01f);

        // A dot between two names stays with the first.
        text.Value = "o · o";
        Assert.Equal((2 * 1.2f * text.FontSize) + 6, text.PreferredSize.Y, 0.01f);
    }

    [Theory]
    [InlineData("並ぶ順番がちがうだけです", 8, "並ぶ順番が", "ちがうだけです")]
    [InlineData("並ぶ順番がちがうだけです", 6, "並ぶ順番がち", "がうだけです")]
    [InlineData("沼が広がります", 6, "沼が", "広がります")]
    [InlineData("大きなカシの木が立つ", 7, "大きな", "カシの木が立つ")]
    [InlineData("わき道21のごほうび", 7, "わき道21の", "ごほうび")]
    [InlineData("村とトロルとレベル12だ", 7, "村とトロルと", "レベル12だ")]
    [InlineData("歩いています。にんじんも", 9, "歩いています。", "にんじんも")]
    [InlineData("摆放的顺序不对。再来一次", 11, "摆放的顺序不对。", "再来一次")]
    public void Eastern_lines_end_with_a_phrase_where_there_is_room(string value, int room, params string[] lines)
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 1000, 200);
        text.Value = value[..1];
        text.Host.Rect!.FullSize = new Vector2((room + 0.5f) * text.PreferredSize.X, 200);
        text.Value = value;
        Assert.Equal(lines.Select(static line => line.Length), text.Block.Signs.GroupBy(static sign => sign.At.Y).Select(static line => line.Count()));
    }

    [Theory]
    [InlineData("キャラメルケーキ！うれしいな", "キャラメルケーキ！", 9, 5)]
    [InlineData("수프가 얼었어요. 콩 하나가 달려왔어요.", "콩 하나가 달려왔어요.", 10, 12)]
    public void Eastern_letters_shrink_a_little_to_keep_a_phrase(string value, string phrase, params int[] signsOfLines)
    {
        using Studio studio = new();
        Text text = Studio.Box<Text>(Studio.Canvas().Host, 1000, 200);
        (text.FontSize, text.Value) = (20, "村");
        float sign = text.PreferredSize.X;
        text.Value = phrase;
        text.Host.Rect!.FullSize = new Vector2(0.935f * text.PreferredSize.X, 200);
        text.AutoSize = true;
        text.Value = value;
        Assert.Equal(signsOfLines, text.Block.Signs.GroupBy(static sign => sign.At.Y).Select(static line => line.Count()));
        Assert.InRange(text.ShownSize, 18, 19);

        // Where a word would still be broken, the phrases take another line.
        text.Host.Rect.FullSize = new Vector2(8.4f * sign, 200);
        text.Value = "芽です。となりでそろえると育ちます";
        Assert.Equal([4, 9, 4], text.Block.Signs.GroupBy(static sign => sign.At.Y).Select(static line => line.Count()));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_collection_gives_each_of_its_fonts(int number)
    {
        byte[][] fonts = [.. new[] { "Roboto-Regular.ttf", "Roboto-Black.ttf" }.Select(static name => FontFolders.Read(new FontPlace(name))!)];
        FontFile alone = new(fonts[number]);
        byte[] collection = Collect(fonts);
        FontTables.Choose(collection, number);
        FontFile chosen = new(collection);

        int letter = alone.Find('W')!.Value;
        Assert.Equal(letter, chosen.Find('W'));
        Assert.Equal(alone.AdvanceOf(letter), chosen.AdvanceOf(letter));
        Assert.Equal(alone.Draw(letter, 30, out _, out _, out _, out _), chosen.Draw(letter, 30, out _, out _, out _, out _));
        Assert.Equal(number == 0 ? 400 : 900, FontTables.Weight(collection));
    }

    /// <summary>The fonts one after the other, behind a list of where the directory of each one lies.</summary>
    private static byte[] Collect(byte[][] fonts)
    {
        const int Line = 16;
        int start = 12 + 4 * fonts.Length;
        byte[] collection = [.. "ttcf"u8, 0, 1, 0, 0, .. Number(fonts.Length), .. fonts.SelectMany((_, i) => Number(start + fonts.Take(i).Sum(static font => font.Length))), .. fonts.SelectMany(static font => font)];
        foreach (byte[] font in fonts)
        {
            for (int i = 0; i < font[5]; i++)
            {
                Span<byte> place = collection.AsSpan(start + 12 + i * Line + 8, 4);
                BinaryPrimitives.WriteInt32BigEndian(place, BinaryPrimitives.ReadInt32BigEndian(place) + start);
            }
            start += font.Length;
        }
        return collection;

        static byte[] Number(int value)
        {
            byte[] bytes = new byte[4];
            BinaryPrimitives.WriteInt32BigEndian(bytes, value);
            return bytes;
        }
    }
}
