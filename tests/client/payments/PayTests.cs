using Common;
using Ordovan.Core.Helpers;
using Ordovan.GameLogic.Net;
using Outside.Sdk;
using Xunit;

namespace ClientTests.Payments;

/// <summary>Tests of prices and purchases, also on other platforms.</summary>
public sealed class PayTests : GameTest
{
    const string Shop = """
        ﻿<Object><Pay_rule>
          <Property ID="Low" ProductID="a.low" PayType="1" MoneyCost="5" ShowPrice="€5" SteamPrice="EUR=4.5;USD=5" SteamIcon="EUR=€;USD=$" />
          <Property ID="High" ProductID="a.high" PayType="2" MoneyCost="20" ShowPrice="€20" />
          <Property ID="Gift" ProductID="a.gift" PayType="5" ShowPrice="€1" />
          <Property ID="Off" ProductID="a.off" PayType="-1" />
        </Pay_rule></Object>
        <Object><Pay_rule><Property ID="More" ProductID="a.more" PayType="3" ShowPrice="€9" /></Pay_rule></Object>
        """;

    readonly List<string> calls = [];

    sealed class Kit(List<string> calls) : IPlatformKit
    {
        public object? Call(string className, string method, IReadOnlyList<object?> arguments)
        {
            calls.Add($"{method}({string.Join(',', arguments)})");
            return null;
        }
    }

    public PayTests()
    {
        Helper.Create();
        Helper.Load();
        AndroidJavaBridge.Kit = new Kit(calls);
        Helper.shopHelper.InitShopData(Shop);
        Steps(1);
    }

    static string Offers() =>
        string.Join(' ', Helper.shopHelper.Offers.Select(static product => product.ID + product.ShowPrice));

    [Fact]
    public void Prices_in_two_currencies_are_never_shown_together()
    {
        Assert.Equal("Low€5 High€20 More€9", Offers());
        Helper.shopHelper.ChangeAndroidProductPrice(
            """{"productId":"a.low","price":"$6"};{"productId":"a.high"};broken"""
        );
        // The whole list of the file shows until the store has sent the prices of all its products.
        Assert.Equal("Low$6 High€20 Gift€1 More€9", Offers());
        Assert.Equal("getSkuDetails(a.low;a.high;a.gift;a.more)", calls[^1]);
        foreach (var product in new[] { "high", "gift", "more" })
            Helper.shopHelper.ChangeAndroidProductPrice($$"""{"productId":"a.{{product}}","price":"$7"}""");
        Assert.Equal("Low$6 High$7 More$7", Offers());

        // Prices from the store are kept after a restart.
        Helper.Destroy();
        Helper.Create();
        Helper.Load();
        Helper.shopHelper.InitShopData(Shop);
        Assert.Equal("Low$6 High$7 More$7", Offers());
    }

    [Fact]
    public void The_mall_has_tabs_and_the_server_adds_goods_for_a_while()
    {
        Helper.shopHelper.InitShopData(
            """
            <Object><Shop_Item>
              <Property ID="a" ButtonType="0" PriceRule="10,x,30" />
              <Property ID="b" ButtonType="305" bBind="0" />
            </Shop_Item></Object>
            """
        );
        var mall = Helper.shopHelper.Mall!;
        Assert.Equal("101:a 305:b", Goods());
        Assert.Equal((4, "10 0 30"), (mall.RechargeKey, string.Join(' ', mall.mProductDic[1][1][0].Price)));
        var offer = new MallOffer
        {
            Id = "s",
            Price = 1,
            Limit = 0,
            Goods = "",
            Begin = 0,
            End = 0,
            Bought = 1,
            Discount = 0,
            Currency = CapitalType.CAPITAL_COPPRE,
        };
        mall.AddSpecialShopGoods(new() { Offers = [offer] });
        Assert.Equal("101:a 305:b 201:s", Goods());
        mall.RefreshYunyingHasBuy("s", num: 2);
        Assert.Equal(3, ((SpecialItemInfo)mall.mProductDic[2][1][0]).iBuyNum);
        mall.AddSpecialShopGoods(new() { Offers = [] });
        Assert.Equal("101:a 305:b", Goods());

        string Goods() =>
            string.Join(
                ' ',
                mall.mProductDic.SelectMany(static tab =>
                    tab.Value.SelectMany(place =>
                        place.Value.Select(item => $"{tab.Key * 100 + place.Key}:{item.productId}")
                    )
                )
            );
    }

    [Fact]
    public void Payment_methods_talk_to_their_own_platform()
    {
        new HuaWeiChannelPay().ConfirmDelivery("token");
        Assert.Equal(
            ["ConsumeHuaWeiPoint(token)"],
            calls.Where(static call => !call.StartsWith("getSku", StringComparison.Ordinal))
        );

        var steam = new SteamPay();
        steam.ReadUserInfo("""{"response":{"result":"Failure","params":{"currency":"USD"}}}""");
        Assert.Equal("", steam.Currency);
        steam.ReadUserInfo("""{"response":{"result":"OK","params":{"currency":"EUR"}}}""");
        Assert.Equal("EUR", steam.Currency);
    }
}
