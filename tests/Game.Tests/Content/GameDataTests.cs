namespace TavinWendle.Tests;

public class GameDataTests
{
    public GameDataTests() => RunningGame.Begin();

    [Fact]
    public void The_whole_document_is_read_with_all_its_numbers()
    {
        GameData data = GameData.Instanse;
        Assert.Equal((5, 0.75f, 600), (data.InstantMovesCount, data.PhantomCrystalSalePercent, data.LifesRestoreTime));
        Assert.Equal([20, 30, 40, 50], data.WinTier);
        Assert.Equal(new Price(CurrencyType.SpecialWorld4Ram, 3), data.QuestsPrices.Find(price => price.Key == "World4Gate1_world4gate1")!.Prices[1]);
        Assert.Equal(450, data.PieceScores.Find(score => score.Piece == PieceType.A4)!.Score);
        Assert.Equal(new Price(CurrencyType.Coin, 60), data.SpecialEvents[0].StagesData[10].GetRewardsForLevel(2)[0]);
        Assert.Equal(new Price(CurrencyType.VazaCrystal, 2), data.SpecialEvents[^1].Rewards[1]);
        Assert.Empty(data.SpecialEvents[0].StagesData[10].GetRewardsForLevel(3));
        Assert.Equal(TimeSpan.FromDays(30), data.Packs[0].Delay);
        Assert.Equal(new Price(CurrencyType.InfiniteLives, 3600), data.Packs[0].Purchases[2]);
        Assert.Equal(new Price(CurrencyType.Life, 5), data.Offers[0].Purchases[0].Purchase);
        Assert.Equal(45, data.GetSpecialBuildingDataByType(SpecialBuildingType.Castle)[5].CostValue);
        Assert.Equal((3, 1), (data.AdData.MaxCountInDay, data.AdData.Rewards[3].Amount));
        Assert.All(data.DailyBonusDatas, day => Assert.All(day.Rewards, reward => Assert.True(reward.Amount > 0)));
        Assert.Equal(0, data.GetSinglePack(CurrencyType.VazaSaw)!.Purchase.Amount - 1);
        Assert.Null(data.GetSinglePack(CurrencyType.SpecialTorch));
    }

    [Theory]
    [InlineData(300, 500, 1200, 2, 3)]
    [InlineData(2000, 3000, 8000, 4, 5)]
    [InlineData(50, 100, 1200, 1, 3)]
    [InlineData(100, 100, 1200, 1, 3)]
    [InlineData(8000, 8000, 8000, 5, 5)]
    [InlineData(9000, 8000, 8000, 5, 5)]
    public void Two_coin_packs_are_offered_for_what_is_missing(int coins, int first, int second, int firstTier, int secondTier)
    {
        GameData data = new();
        data.Products.Add(new ProductData { Purchases = [.. new[] { 500, 100, 8000, 1200, 3000 }.Select(Coins)] });
        Assert.Equal([first, second], data.GetNeededCoinsProduct(coins).Select(offer => offer.Purchase.Amount));
        Assert.Equal([firstTier, secondTier], AnalyticsEvents.OfferDada!.Select(pair => pair.Key));
    }

    [Fact]
    public void One_piece_of_a_larger_pack_costs_its_share()
    {
        GameData data = new();
        data.Products.Add(new ProductData { Purchases = [new PurchaseData { Price = new Price(CurrencyType.Coin, 250), Purchase = new Price(CurrencyType.VazaSaw, 3) }] });
        PurchaseData single = data.GetSinglePack(CurrencyType.VazaSaw)!;
        Assert.Equal((new Price(CurrencyType.Coin, 83), new Price(CurrencyType.VazaSaw, 1)), (single.Price, single.Purchase));
        Assert.Equal(3, data.GetFirstPack(CurrencyType.VazaSaw)!.Purchase.Amount);
    }

    [Fact]
    public void Of_two_records_with_one_key_the_first_gets_the_last_numbers()
    {
        GameData data = GameData.Parse("""
            <GameData><Unknown><Piece>A1</Piece></Unknown><WinTier/><PieceScores><PieceScoreData><Piece>A2</Piece><Score>1</Score></PieceScoreData><PieceScoreData><Piece>A2</Piece><Score>2</Score></PieceScoreData></PieceScores>
            <SuperMatchBonuses>
              <MatchBonusData><MatchCount>5</MatchCount><Rewards><Price><Currency>Coin</Currency><Amount>7</Amount></Price></Rewards></MatchBonusData>
              <MatchBonusData><MatchCount>4</MatchCount><Rewards><Price><Currency>Coin</Currency><Amount>6</Amount></Price></Rewards></MatchBonusData>
            </SuperMatchBonuses><LoginBonus> 9 </LoginBonus></GameData>
            """);
        Assert.Equal([2, 0], data.PieceScores.Select(score => score.Score));
        Assert.Equal([(4, 6), (5, 7)], data.SuperMatchBonuses.Select(bonus => (bonus.MatchCount, bonus.Rewards[0].Amount)));
        Assert.Equal(9, data.LoginBonus);
        Assert.Empty(data.WinTier);
    }

    [Theory]
    [InlineData("<GameData><LifesMaxCount>9</LifesMaxCount></GameData>", 9)]
    [InlineData("<GameData><LifesMaxCount>nine</LifesMaxCount></GameData>", 5)]
    [InlineData("<GameData><LifesMax", 5)]
    public void An_update_replaces_the_document_unless_it_is_damaged(string update, int lives)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Files.Use(folder);
        Files.WriteText("Updates/GameData.bytes", CipherUtility.Encrypt(update));
        Assert.Equal(lives, GameData.Instanse.LifesMaxCount);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_designer_hears_of_every_fault_in_its_place()
    {
        const string Document = """
            <GameData>
              <LoginBonus>many</LoginBonus>
              <PieceScores>
                <PieceScoreData><Piece>A1</Piece><Score>1</Score></PieceScoreData>
                <PieceScoreData><Piece>A1</Piece><Score>1</Score></PieceScoreData>
                <PieceScoreData><Piece>Z1</Piece><Score>1</Score></PieceScoreData>
              </PieceScores>
            </GameData>
            """;
        List<int> lines = [];
        CheckedData file = new("GameData", "tables", ContentFile.Parse(Document, "GameData.xml"), Document);
        new GameDataCheck().Check(new CheckedContent(new Library(), [], [file], _ => false, fault => lines.Add(fault.Place.Line)));
        Assert.Equal([2, 5, 6], lines.Order());
    }

    [Fact]
    public void Events_follow_each_other_for_years()
    {
        List<SpecialEventData> events = GameData.Instanse.SpecialEvents;

        Assert.Equal(events.Count, events.DistinctBy(static one => one.Uid).Count());
        Assert.All(events, static one => Assert.Null(one.FindFault()));
        Assert.All(events.Zip(events.Skip(1)), static pair => Assert.Equal(7, (pair.Second.FromDate - pair.First.ToDate).TotalDays));
        Assert.True(events[^1].ToDate.Year > 2030);
        Assert.Equal("IceFloe2", SpecialEventData.LookOf(events[10].Uid));
    }

    [Theory]
    [InlineData("<LifesRestoreTime>0</LifesRestoreTime>", "LifesRestoreTime is 0")]
    [InlineData("<WinTier><int>20</int></WinTier>", "WinTier has 1 values")]
    [InlineData("<ResourceDrops><ResourceDropProbabilityDef><Variants><ResourceDropProbability><AmountFrom>9</AmountFrom><AmountTo>8</AmountTo></ResourceDropProbability></Variants></ResourceDropProbabilityDef></ResourceDrops>", "AmountTo is 8")]
    [InlineData("<InstantMovesPrise>90</InstantMovesPrise>", "nothing reads \"InstantMovesPrise\" in GameData; did you mean \"InstantMovesPrice\"?")]
    [InlineData("<WinTier><Int>20</Int></WinTier>", "nothing reads \"Int\" in WinTier")]
    [InlineData("<Packs><PackData><PurchaseId>coins</PurchaseId></PackData></Packs>", "the store doesn't know \"coins\"")]
    public void A_value_that_would_spoil_the_game_is_refused(string value, string fault)
    {
        string document = $"<GameData>{value}</GameData>";
        List<string> faults = [];
        CheckedData file = new("GameData", "tables", ContentFile.Parse(document, "GameData.xml"), document);
        new GameDataCheck().Check(new CheckedContent(new Library(), [], [file], static _ => true, found => faults.Add(found.Text)));
        Assert.Contains(faults, text => text.StartsWith(fault, StringComparison.Ordinal));
    }

    [Theory]
    [InlineData("Frost", "2027-01-01T08:00:00Z", "2027-01-08T08:00:00Z", "0 1", true)]
    [InlineData("Frost", "2027-01-08T08:00:00Z", "2027-01-01T08:00:00Z", "0 1", false)]
    [InlineData("Frost", "in spring", "2027-01-08T08:00:00Z", "0 1", false)]
    [InlineData("Frost", "2027-01-01T08:00:00Z", "2027-01-08T08:00:00Z", "", false)]
    [InlineData("Frost", "2027-01-01T08:00:00Z", "2027-01-08T08:00:00Z", "0 2", false)]
    [InlineData("Frost_1", "2027-01-01T08:00:00Z", "2027-01-08T08:00:00Z", "0", false)]
    public void An_event_that_cannot_be_played_is_left_out(string uid, string from, string to, string stages, bool isFine)
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        Files.Use(folder);
        string records = string.Concat(stages.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static stage => $"<SpecialEventStageMapData><Stage>{stage}</Stage></SpecialEventStageMapData>"));
        Files.WriteText("Updates/GameData.bytes", CipherUtility.Encrypt(
            $"<GameData><SpecialEvents><SpecialEventData><Uid>{uid}</Uid><EventDateFrom>{from}</EventDateFrom><EventDateTo>{to}</EventDateTo><StagesData>{records}</StagesData></SpecialEventData></SpecialEvents></GameData>"));
        Assert.Equal(isFine ? 1 : 0, GameData.Instanse.SpecialEvents.Count);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Dates_without_a_zone_are_those_of_the_device()
    {
        using HeadlessGame game = new();
        Clock.Set(Clock.UtcNow, TimeZoneInfo.CreateCustomTimeZone("east", TimeSpan.FromHours(3), null, null));
        SpecialEventData happening = new() { EventDateFrom = "2027-07-01T10:00:00", EventDateTo = "2027-07-01T10:00:00+02:00" };
        Assert.Equal((7, 8), (happening.FromDate.Hour, happening.ToDate.Hour));
    }

    private static PurchaseData Coins(int amount) => new() { Purchase = new Price(CurrencyType.Coin, amount) };
}
