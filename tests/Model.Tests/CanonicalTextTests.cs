using com.bcv.qx.entity.ServerData;

namespace Model.Tests;

public class CanonicalTextTests
{
    const string NoPrice = "object(PriceGameData){amount:0,currency_id:0,}",
        NoMaterials = "object(RequiredMaterialsGameData){required_items:[],}";

    public static TheoryData<IRecord, string> Texts => new()
    {
        // New records
        { new SettingsGameData(), "object(SettingsGameData){}" },
        { new RoadGameData(), "object(RoadGameData){rotatable:0,size_height:0,size_width:0,id:0,required_level:0,}" },
        { new WorldGameData(),
            "object(WorldGameData){expansions:[],expansions_requirements:[],playable_area:object(AreaGameData){bottom_right_x:0,"
                + "bottom_right_y:0,top_left_x:0,top_left_y:0,},static_objects:[],}" },
        { new BuildFamilyGameData(), "object(BuildFamilyGameData){buildings:[],id:,}" },
        { new FertilizerBuildingGameData(),
            $"object(FertilizerBuildingGameData){{rotatable:0,size_height:0,size_width:0,bonus_exp:0,build_time:0,family:,id:,"
                + $"price:{NoPrice},required_level:0,required_materials:{NoMaterials},required_visitors:0,}}" },
        { new ExpansionGameData(), "object(ExpansionGameData){rotatable:0,size_height:0,size_width:0,id:,pos_x:0,pos_y:0,}" },
        { new ExpansionNthInfoGameData(),
            $"object(ExpansionNthInfoGameData){{discover_time:0,experience:0,price:{NoPrice},"
                + $"required_materials:{NoMaterials},visitors:0,}}" },
        { new RequiredItemGameData(), "object(RequiredItemGameData){amount:0,item_id:,}" },
        { new BarnUpgradeGameData(), $"object(BarnUpgradeGameData){{max_items_amount:0,required_materials:{NoMaterials},}}" },
        { new FarmAnimalGameData(), "object(FarmAnimalGameData){exp_bonus:0,id:,crafted_item:,price_requirements:[],}" },
        { new MilestoneGameData(),
            "object(MilestoneGameData){items_reward:[],rank:0,required_visitors:0,reward_cash:object(CurrencyRewardGameData){amount:0,"
                + "currency_id:0,},reward_coins:object(CurrencyRewardGameData){amount:0,currency_id:0,},}" },
        { new IDGeneratorPlayerState(),
            "object(IDGeneratorPlayerState){animal_unique_id:0,animator_id:0,breeding_pair_unique_id:0,building_unique_id:0,"
                + "expansion_unique_id:0,extra_quest_unique_id:0,order_unique_id:0,purchase_id:0,rescue_unique_id:0,"
                + "road_unique_id:0,wall_unique_id:0,}" },
        { new CashPurchasePlayerState(), "object(CashPurchasePlayerState){data_id:,id:0,time:0,transaction_id:,}" },
        { new SettingsPlayerState(), "object(SettingsPlayerState){language:,music:0.00000,sounds:0.00000,}" },
        { new SystemPlayerState(),
            "object(SystemPlayerState){last_login_date:0,login_days_in_row:0,paying_group:,register_date:0,"
                + "session_data:object(SystemSessionPlayerState){average_lag:0,max_lag:0,},version:,}" },
        { new NotificationPlayerState(), "object(NotificationPlayerState){counter:0,enabled:0,notification_type:,timestamp:0,}" },
        { new RoadPlayerState(), "object(RoadPlayerState){is_static:0,pos_x:0,pos_y:0,rotation:0,data_id:0,id:0,}" },
        { new FertilizerBuildingPlayerState(),
            "object(FertilizerBuildingPlayerState){is_static:0,pos_x:0,pos_y:0,rotation:0,data_id:,id:0,"
                + "timer:0,collecting_timestamp:0,level:0,}" },
        { new ExpansionPlayerState(),
            "object(ExpansionPlayerState){is_static:0,pos_x:0,pos_y:0,rotation:0,data_id:,data_id:,id:0,timer:0,}" },
        { new DecorationStorageItemPlayerState(), "object(DecorationStorageItemPlayerState){amount:0,decoration_data_id:,}" },
        { new ProductionItemPlayerState(), "object(ProductionItemPlayerState){busy:0,timer:0,id:0,item_data_id:,}" },
        { new ZooAnimalPlayerState(), "object(ZooAnimalPlayerState){data_id:,id:0,care_queue_pos:0,care_timer:0,care_wait_time:0,}" },
        { new BuyItemInfoPlayerState(), "object(BuyItemInfoPlayerState){amount:0,id:,spent_purchased_cash:0,}" },
        { new ZooPassPlayerState(),
            "object(ZooPassPlayerState){duration:0,have_premium:0,premium_quests:[],start_timestamp:0,zoo_quests:[],}" },

        { new DecorationStorageGameData(), "object(DecorationStorageGameData){}" },
        { new DecorationStorageItemGameData(), "object(DecorationStorageItemGameData){}" },
        { new ProductionItemGameData(), "object(ProductionItemGameData){}" },
        { new ZooPassRewardGameData(), "object(ZooPassRewardGameData){}" },
        { new RescueItemRewardGameData(), "object(RescueItemRewardGameData){}" },
        { new SpeedUpTimerPlayerState(), "object(SpeedUpTimerPlayerState){}" },
        { new FertilizerPlayerState(), "object(FertilizerPlayerState){}" },
        { new GameItemPlayerState(), "object(GameItemPlayerState){amount:0,id:,}" },
        { new HabitatPlayerState(),
            "object(HabitatPlayerState){is_static:0,pos_x:0,pos_y:0,rotation:0,data_id:,id:0,timer:0,animals:[],}" },

        // Records with values. The setters of base classes return the derived class.
        { new CashPurchaseGameData().setId("pack_1").setPrice(199).setCashAmount(50),
            "object(CashPurchaseGameData){amazon_id:,appstore_id:,google_id:,id:pack_1,price:199,cash_amount:50,}" },
        { new SpeedUpTimerGameData()
            .setCost([new PriceGameData().setAmount(1).setCurrencyId(2), new PriceGameData().setAmount(5).setCurrencyId(2)]),
            "object(SpeedUpTimerGameData){cost:[object(PriceGameData){amount:1,currency_id:2,},"
                + " object(PriceGameData){amount:5,currency_id:2,}],}" },
        { new CareLevelTimerMultiplierGameData().setMultiplier(1.5f), "object(CareLevelTimerMultiplierGameData){multiplier:1.50000,}" },
        { new FinishBuildingMainQuestGameData().setId("bakery_end").setBuildingId("bakery").setExpReward(7).setRequiredLevel(2)
            .setItemRewards([new ItemQuestRewardGameData().setAmount(1).setItemId("material_barn_hammer")]),
            "object(FinishBuildingMainQuestGameData){currency_rewards:[],exp_reward:7,id:bakery_end,"
                + "item_rewards:[object(ItemQuestRewardGameData){amount:1,item_id:material_barn_hammer,}],required_level:2,"
                + "required_quests:[],building_id:bakery,}" },
        { new PlayerLevelExpGameData().setRequiredExpLevel([10, 20]),
            "object(PlayerLevelExpGameData){levelup_rewards:[],required_exp_level:[10, 20],}" },
        { new FarmOrderGameData().setOrderWaitTime([0, 60000]), "object(FarmOrderGameData){order_wait_time:[0, 60000],}" },
        { new RequiredItemGameData().setAmount(3).setItemId("wheat"), "object(RequiredItemGameData){amount:3,item_id:wheat,}" },
        { new DailyBonusGameData().setCoins(50).setLevel(3), "object(DailyBonusGameData){coins:50,level:3,}" },
        { new FinishBuildingMainQuestPlayerState().setId("bakery_end"), "object(FinishBuildingMainQuestPlayerState){id:bakery_end,}" },
        { new VersionGameData().setGameDataVersion(3).setGdpsVersion(18), "object(VersionGameData){game_data_version:3,gdps_version:18,}" },
        { new ExpansionPlayerState().setDataId("p1").setTimer(5000),
            "object(ExpansionPlayerState){is_static:0,pos_x:0,pos_y:0,rotation:0,data_id:,data_id:p1,id:0,timer:5000,}" },
        { new HabitatPlayerState().setAnimals([3, 7]),
            "object(HabitatPlayerState){is_static:0,pos_x:0,pos_y:0,rotation:0,data_id:,id:0,timer:0,animals:[3, 7],}" },
        { new CareItemPlayerState().setAmount(2).setId("water"), "object(CareItemPlayerState){amount:2,id:water,}" },
        { new PlayerLevelExpPlayerState()
            .setCurrentExp(12).setCurrentLevel(3).setLevelUpRewards(new PlayerLevelUpRewardsPlayerState().setLevelUpsToCollect([2, 3])),
            "object(PlayerLevelExpPlayerState){current_exp:12,current_level:3,"
                + "level_up_rewards:object(PlayerLevelUpRewardsPlayerState){level_ups_to_collect:[2, 3],},}" },
        { new PlayerMilestonePlayerState().setCurrentMilestone(4).setMilestoneTutorial(true),
            "object(PlayerMilestonePlayerState){current_milestone:4,milestone_tutorial:1,}" },
        { new FinishCreatingItemsExtraQuestPlayerState().setId(7).setExpReward(10).setAmount(5).setCurAmount(2).setItemId("Bread"),
            "object(FinishCreatingItemsExtraQuestPlayerState){currency_rewards:[],exp_reward:10,id:7,item_rewards:[],"
                + "amount:5,cur_amount:2,item_id:Bread,}" },
        { new RescueItemRewardPlayerState().setAmount(3).setGameItemDataId("Card_Lion"),
            "object(RescueItemRewardPlayerState){type:0,amount:3,game_item_data_id:Card_Lion,}" },
        { new MarketplacePlayerState().setIndexes(["2", "0"]),
            "object(MarketplacePlayerState){indexes:[2, 0],marketplaceTutorial:0,marketplace_items:[],"
                + "spare_items:[],timestamp:0,upgraded_slots:0,}" },
        { new AnimatorRewardItemPlayerState().setChance(0.25), "object(AnimatorRewardItemPlayerState){chance:0.25000,id:,max:0,min:0,}" },

        // Tuning records use the shortest form of numbers.
        { new ServerData(),
            "object(ServerData){algorithm_variants:[],simulation:com.bcv.qx.entity.ServerData.SimulationSetup,"
                + "version:object(ServerDataVersion){game_data_version:0,gdps_version:0,sd_version:0,server_data_version:0,},}" },
        { new PayingGroup().setAmount(0.25f).setId("a").setRank(1), "object(PayingGroup){amount:0.25,id:a,rank:1,}" },
        { new OrderLevelRewards().setMultiplierCoins(1), "object(OrderLevelRewards){multiplier_coins:1,multiplier_exp:0,}" },
        { new OrderTemplatePriority().setPriority(5).setTemplate("t1"), "object(OrderTemplatePriority){priority:5,template:t1,}" },
        { new OrderFirstItemReward(), "object(OrderFirstItemReward){amount:0,item:,}" },
        { new RescueLevelCardsAmount(), "object(RescueLevelCardsAmount){animal_card_amount:[],}" },
        { new AnimatorPrices().setCashPrice(10).setCoinsPrice(400), "object(AnimatorPrices){cash_price:10,coins_price:400,}" },
        { new AnimatorRewards(),
            "object(AnimatorRewards){cash_max:0,cash_min:0,coins_max:0,coins_min:0,fertilizer_amount:0,"
                + "items_multiplier:0,material_multiplier:0,}" },
        { new MergeTaskByQueue(), "object(MergeTaskByQueue){id:,merge_tasks_by_level:[],}" },
        { new MergeItemData().setId("box_5").setLevel(5), "object(MergeItemData){chance:0,id:box_5,is_blocked:0,level:5,}" },

        // Only the outermost record keeps line breaks in its texts.
        { new RequiredItemGameData().setItemId("a\nb"), "object(RequiredItemGameData){amount:0,item_id:a\nb,}" },
        { new RequiredMaterialsGameData().setRequiredItems([new RequiredItemGameData().setItemId("a\r\nb")]),
            "object(RequiredMaterialsGameData){required_items:[object(RequiredItemGameData){amount:0,item_id:a\rb,}],}" },
        { new MarketplacePlayerState().setIndexes(["a\nb"]),
            "object(MarketplacePlayerState){indexes:[ab],marketplaceTutorial:0,marketplace_items:[],"
                + "spare_items:[],timestamp:0,upgraded_slots:0,}" },
        { new BuildFamilyGameData().setId(null!), "object(BuildFamilyGameData){buildings:[],id:,}" },
    };

    [Theory]
    [MemberData(nameof(Texts))]
    public void Writes_a_record(IRecord record, string text) => Assert.Equal(text, record.ToString());

    [Theory]
    [InlineData(0.7f, "0.70000")]
    [InlineData(12f, "12.00000")]
    [InlineData(12345.678f, "12345.68000")]
    [InlineData(-0.000015f, "-0.00002")]
    [InlineData(-0.000001f, "0.00000")]
    [InlineData(1e30f, "1000000000000000000000000000000.00000")]
    public void Writes_a_float_with_seven_digits_and_five_decimals(float value, string text) =>
        Assert.Equal($"object(CareLevelTimerMultiplierGameData){{multiplier:{text},}}",
            new CareLevelTimerMultiplierGameData().setMultiplier(value).ToString());

    [Theory]
    [InlineData(1234567.123456789, "1234567.12346")]
    [InlineData(0.000005, "0.00001")]
    [InlineData(-2.5, "-2.50000")]
    public void Writes_a_double_with_five_decimals(double value, string text) =>
        Assert.Contains($"{{chance:{text},", new AnimatorRewardItemPlayerState().setChance(value).ToString());

    [Fact]
    public void Writes_floats_in_lists_in_their_shortest_form() =>
        Assert.Contains(",zoo_animal_level_chance:[0.5, 2, 1E-05, 1.234568E+07],",
            new LocationGameData().setZooAnimalLevelChance([0.5f, 2, 0.00001f, 12345678]).ToString());

    [Fact]
    public void Has_no_hash_while_a_record_or_list_is_missing()
    {
        var save = new AllPlayerState();
        Assert.Equal(32, CanonicalText.Hash(save).Length);

        save.getPublicState().addElementToFarmOrders(null);
        Assert.Equal("", CanonicalText.Hash(save));
        Assert.Equal("", CanonicalText.Hash(new AllGameData().setAnimalCare(null!)));
        Assert.Equal("", CanonicalText.Hash(new AllGameData().setItems(null!)));
    }
}
