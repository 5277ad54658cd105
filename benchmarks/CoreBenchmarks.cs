/*
 * Measures four services in pairs, each pair a category with the plain way as its baseline:
 * reading values, saving and loading them, raising a message and parsing the balance document.
 * Prepare fills both sides once with the same paths, values and handlers, and the benchmarks only
 * use them afterwards. Results that are returned are consumed by BenchmarkDotNet, so that the work
 * behind them cannot be optimised away.
 */
using System.Xml;
using System.Xml.Linq;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Configs;
using Config;

namespace TavinWendle.Benchmarks;

/// <summary>
/// The services that everything stands on, beside the least that the platform needs for the same: a dictionary for the
/// progress, a list of calls for a message, an XML reader for the balance document.
/// </summary>
[InProcess, MemoryDiagnoser]
[GroupBenchmarksBy(BenchmarkLogicalGroupRule.ByCategory)]
[CategoriesColumn]
public class CoreBenchmarks
{
    private const int Values = 5000;
    private const int Handlers = 20;

    /// <summary>
    /// The index makes each path unique, spread over seven worlds: 8 gives Levels/World_1/Value_8.
    /// </summary>
    private readonly string[] m_paths = [.. Enumerable.Range(0, Values).Select(static i => $"Levels/World_{i % 7}/Value_{i}")];
    private readonly Dictionary<string, int> m_plainTree = [];
    private readonly Merged m_merged = new();
    private readonly List<Action<Merged>> m_plainHandlers = [];
    private EventDispatcher m_bus = null!;
    private Container m_tree = null!;
    private string m_savedTree = null!;
    private string m_balance = null!;
    /// <summary>
    /// Gives the handlers something to do: one round of twenty adds 0 + 1 + ... + 19 = 190.
    /// </summary>
    private int m_heard;

    [GlobalSetup]
    public void Prepare()
    {
        m_bus = new EventDispatcher();
        for (int i = 0; i < Handlers; i++)
        {
            // A copy for each round: the lambdas would otherwise share the loop's i and all add
            // 20, its value after the loop.
            int number = i;
            m_bus.AddListener<Merged>(_ => m_heard += number);
            m_plainHandlers.Add(_ => m_heard += number);
        }
        m_tree = new Container();
        foreach (string path in m_paths)
        {
            // The value 1 everywhere makes both reading benchmarks return 5000.
            m_tree.SetValue(path, 1);
            m_plainTree[path] = 1;
        }
        // Saved once here, so PlainXml starts from a text, and its first parse only makes the tree
        // that it then writes.
        m_savedTree = m_tree.Serialize("config");
        m_balance = GameData.Instanse.SerializeObject();
    }

    [Benchmark(Baseline = true), BenchmarkCategory("read 5000 values")]
    public int PlainReads()
    {
        int sum = 0;
        foreach (string path in m_paths)
        {
            sum += m_plainTree[path];
        }
        return sum;
    }

    [Benchmark, BenchmarkCategory("read 5000 values")]
    public int ProgressReads()
    {
        int sum = 0;
        foreach (string path in m_paths)
        {
            sum += m_tree.GetValue(path, 0);
        }
        return sum;
    }

    [Benchmark(Baseline = true), BenchmarkCategory("save and load 5000 values")]
    public int PlainXml() => XElement.Parse(XElement.Parse(m_savedTree).ToString(SaveOptions.DisableFormatting)).Elements().Count();

    [Benchmark, BenchmarkCategory("save and load 5000 values")]
    public int ProgressXml() => m_tree.CloneContainer().KeysAsList.Count;

    [Benchmark(Baseline = true), BenchmarkCategory("a message with 20 handlers")]
    public void PlainCalls()
    {
        foreach (Action<Merged> handler in m_plainHandlers)
        {
            handler(m_merged);
        }
    }

    [Benchmark, BenchmarkCategory("a message with 20 handlers")]
    public void Message() => m_bus.Raise(m_merged);

    /// <summary>The document is read twice, once for its records and once for their numbers.</summary>
    [Benchmark(Baseline = true), BenchmarkCategory("balance document")]
    public int PlainDocument()
    {
        // A reader only goes forward, so each pass opens its own, and the result is twice the
        // number of elements.
        int elements = 0;
        for (int i = 0; i < 2; i++)
        {
            using XmlReader reader = XmlReader.Create(new StringReader(m_balance));
            while (reader.Read())
            {
                elements += reader.NodeType == XmlNodeType.Element ? 1 : 0;
            }
        }
        return elements;
    }

    [Benchmark, BenchmarkCategory("balance document")]
    public GameData Document() => GameData.Parse(m_balance);

    private sealed class Merged : GameEvent;
}
