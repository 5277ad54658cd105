using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace TavinWendle;

// The language in which levels write down their coming pieces: "A1 CR $R(3) $R(2-5, A3x:0.5) $M(G1, 2, Coin:5)".
public partial class RandomPiece
{
    /// <summary>The pieces that the text names, in their order. Random ones are drawn at once.</summary>
    public List<SequenceEntry> ParseSpawnSequence(string input, out string? error)
    {
        error = null;
        if (Automator.Bot.Instance.Mode is Automator.BotMode.Recording or Automator.BotMode.Playing)
        {
            RandomUtils.SetSeedForTesting();
        }
        if (input.Contains("  "))
        {
            error = "ParseSpawnSequence error: double space detected";
            return [];
        }
        List<SequenceEntry> entries = [];
        foreach (string word in CutIntoWords(input))
        {
            if (!word.StartsWith('$'))
            {
                entries.Add(new SequenceEntry { PieceType = PieceTypeUtils.ParsePiece(word) });
                continue;
            }
            try
            {
                entries.AddRange(ReadOperator(word));
            }
            catch (Exception failure)
            {
                error = failure.Message;
                throw;
            }
        }
        return entries;
    }

    /// <summary>Reads one gift box: its type, how many hits it takes and what is inside.</summary>
    public static SequenceEntry ParseTokenWithMeta(string token)
    {
        string text = token.Replace("$M(", "")[..^1];
        PieceType type = EnumUtils.ParseEnum<PieceType>(BoxPiece().Match(text).Value.Replace(",", "").Trim());
        if (type != PieceType.G1)
        {
            throw new FormatException($"ParseTokenWithMeta: usupported piece type: {type}");
        }
        string beforeReward = BoxPieceAndDurability().Match(text).Value;
        string durability = beforeReward.Split(',', StringSplitOptions.RemoveEmptyEntries) is [_, { } second, ..] ? second.Trim() : "";

        Config.Container container = new();
        container.SetValue("type", typeof(GboxSoul), false);
        container.SetValue("durability", ParseDurability(durability), false);
        container.SetValue("reward", ParseReward(text[beforeReward.Length..].Trim()), false);
        return new SequenceEntry { PieceType = type, PieceContainer = container };
    }

    /// <summary>A number, or "$R(2,4)" for one from 2 to 4.</summary>
    public static int ParseAmount(string src) => src.Split(',') switch
    {
        [string only] => ParseInt(only),
        [_, _] when src.StartsWith("$R", StringComparison.Ordinal) =>
            src.Replace("$R(", "").Replace(")", "").Split(',', StringSplitOptions.RemoveEmptyEntries) is [string from, string to]
                ? DrawIncluding(ParseInt(from), ParseInt(to))
                : throw new FormatException("ParseTokenWithMeta: G1: Wrong params for random count!"),
        [_, _] => throw new FormatException("ParseTokenWithMeta: G1: Wrong params for random count!"),
        _ => throw new FormatException("ParseTokenWithMeta: G1: Wrong params count for reward"),
    };

    /// <summary>The currency of a piece or its code, or one named by itself.</summary>
    public static CurrencyType ConvertStringToCurrencyType(string currencyStr) =>
        EnumUtils.TryParse(PieceTypeUtils.RestorePieceNameFromAbbreviation(currencyStr), out PieceType piece)
            ? CurrencyHelper.PieceToCurrency(piece) ?? CurrencyType.Unknown
            : EnumUtils.ParseEnum<CurrencyType>(currencyStr);

    /// <summary>
    /// Single blanks separate words, but belong to an operator until its bracket closes. "))" keeps it open for one
    /// more character, so that a gift box can end with an operator of its own.
    /// </summary>
    private static List<string> CutIntoWords(string input)
    {
        List<string> words = [];
        StringBuilder word = new();
        bool isInOperator = false;
        for (int i = 0; i < input.Length; i++)
        {
            char letter = input[i];
            if (letter == ' ' && word.Length == 0)
            {
                continue;
            }
            word.Append(letter);
            isInOperator |= letter == '$';
            bool mayEnd = isInOperator ? letter == ')' : letter == ' ';
            if (mayEnd && (i == input.Length - 1 || (i != input.Length - 2 && input[i + 1] != ')')))
            {
                EndWord();
            }
        }
        if (word.Length > 0)
        {
            EndWord();
        }
        return words;

        void EndWord()
        {
            words.Add(word.ToString().Trim());
            word.Clear();
            isInOperator = false;
        }
    }

    private List<SequenceEntry> ReadOperator(string word)
    {
        if (RandomRange().IsMatch(word))
        {
            return GenerateSequenceEntryListOfRandomPieces(ParseCount(word.Replace("$R(", "").Replace(")", "")));
        }
        if (GiftBox().IsMatch(word))
        {
            return [ParseTokenWithMeta(word)];
        }
        if (RandomCount().IsMatch(word))
        {
            return GenerateSequenceEntryListOfRandomPieces(ParseInt(word.Replace("$R(", "").Replace(")", "")));
        }
        return RandomWithWeights().IsMatch(word) ? ReadWeightedRun(word) : throw new UnknownWordException(word, "Unknown operator");
    }

    private List<SequenceEntry> ReadWeightedRun(string word)
    {
        string[] parts = word.Replace("$R(", "").Replace(")", "").Replace(" ", "").Split(',');
        int count = ParseCount(parts[0]);
        List<RandomPieceWeight> weights = [.. m_weights];
        foreach (string part in parts[1..])
        {
            string[] change = part.Split("x:", StringSplitOptions.RemoveEmptyEntries);
            PieceType type = PieceTypeUtils.ParsePiece(change[0]);
            float factor = float.Parse(change[1], CultureInfo.InvariantCulture);
            int index = weights.FindIndex(weight => weight.PieceType == type);
            if (index >= 0)
            {
                weights[index] = weights[index] with { Weight = (int)(weights[index].Weight * factor) };
            }
            weights.RemoveAll(static weight => weight.Weight == 0);
        }
        int total = 0;
        SortWeights(ref weights, ref total);
        return GenerateSequenceEntryListOfRandomPieces(count, total, weights);
    }

    /// <summary>"3", or "2-5" for one of 2, 3 and 4.</summary>
    private static int ParseCount(string text) => text.Split('-') is [string from, string to]
        ? RandomUtils.IntRangeWithFixedSeed(ParseInt(from), ParseInt(to))
        : ParseInt(text);

    private static int ParseDurability(string text) => text.Split('-', StringSplitOptions.RemoveEmptyEntries) switch
    {
        [string from, string to] => DrawIncluding(ParseInt(from), ParseInt(to)),
        [string only] => ParseInt(only),
        _ => throw new FormatException("ParseTokenWithMeta: G1: Can't parse durability for G1"),
    };

    private static Price ParseReward(string text)
    {
        if (text.StartsWith("$R", StringComparison.Ordinal))
        {
            string weightsText = text[(text.IndexOf(',') + 1)..].Replace(")", "").Trim();
            LevelConfig.ParseWeights("ParseTokenWithMeta", weightsText, out RandomPieceWeightModifier[] modifiers);
            List<RandomPieceWeight> weights = [];
            int total = 0;
            ApplyCustomWeights(modifiers, ref weights, ref total);
            return new Price(ConvertStringToCurrencyType(GetRandomPieceType(weights, total).ToString()), 1);
        }
        return text.Split(':', StringSplitOptions.RemoveEmptyEntries) switch
        {
            [string currency] => new Price(ConvertStringToCurrencyType(currency), 1),
            [string currency, string amount] => new Price(ConvertStringToCurrencyType(currency), ParseAmount(amount)),
            _ => throw new FormatException("ParseTokenWithMeta: G1: Wrong params count for reward"),
        };
    }

    private static int DrawIncluding(int from, int to) => RandomUtils.IntRangeWithFixedSeed(from, to + 1);

    private static int ParseInt(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"\$R\([0-9]*-[0-9]*\)")]
    private static partial Regex RandomRange();

    [GeneratedRegex(@"\$M\(.*?,.*?,.*?((\)\))|(\)))")]
    private static partial Regex GiftBox();

    [GeneratedRegex(@"\$R\([0-9]*\)")]
    private static partial Regex RandomCount();

    [GeneratedRegex(@"\$R\([0-9]*(-[0-9]*)?,.*x:.*\)")]
    private static partial Regex RandomWithWeights();

    [GeneratedRegex("^[A-Z].*?, ")]
    private static partial Regex BoxPiece();

    [GeneratedRegex("^[A-Z].*?,.*?, ")]
    private static partial Regex BoxPieceAndDurability();
}
