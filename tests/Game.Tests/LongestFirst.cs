using Xunit.Sdk;
using Xunit.v3;

[assembly: TestCollectionOrderer(typeof(TavinWendle.Tests.LongestFirst))]

namespace TavinWendle.Tests;

/// <summary>Tests that play for long begin before all others. One that began last would run on alone when the others are done.</summary>
public sealed class LongestFirst : ITestCollectionOrderer
{
    /// <summary>The collection of these tests. They run side by side too.</summary>
    public const string LongGames = "Long games";

    public IReadOnlyCollection<T> OrderTestCollections<T>(IReadOnlyCollection<T> testCollections) where T : ITestCollection =>
        [.. testCollections.OrderByDescending(static tests => tests.TestCollectionDisplayName == LongGames)];
}
