using Outside.Sdk;

/// <summary>
/// The purchase of the same silver in editions that have stores of their own. A stand-in for the store takes the
/// money.
/// </summary>
public sealed class OtherStoresJourney : ErrorWatch
{
    const string List = "ShopPanel/FF/LoopVerticalScrollRect/Content";

    readonly StandInCashier cashier = new();
    readonly List<string> links = [];
    LocalServer server = null!;
    Driver player = null!;

    void Play(string edition, Action buy, Action? prepare = null)
    {
        Driver.Clock = Journey.Noon;
        server = new(
            new()
            {
                Places = Game.RunningGame.CreatePlaces(),
                FixedTime = Journey.Noon,
                ShopList = GameData.ExampleShopList,
                Cashier = cashier,
                Services = cashier.Services,
            }
        );
        using (var game = new DrivenGame(new MemoryStore(), server, "--edition", edition))
        {
            player = game.Player;
            prepare?.Invoke();
            Log.Written += KeepLink;
            Newcomer.Arrive(player);
            API.UIService.Open<ShopPanelService>();
            player.Until(List + "/ShopItemCell");
            Journey.SavePicture("store-" + edition);
            var silverBefore = Silver();
            buy();
            player.Wait(1);
            Assert.Equal(silverBefore + 500, Silver());
            Log.Written -= KeepLink;
        }
        server.DisposeAsync().AsTask().Wait();
    }

    void KeepLink(LogLevel level, string text)
    {
        if (text.StartsWith("Would open ", StringComparison.Ordinal))
            links.Add(text["Would open ".Length..]);
    }

    long Silver() => server.Loop.Ask(() => Purse.Money(server.Player("Anna"), Purse.Silver).Value);

    static List<string> ShownTexts()
    {
        var labels = PartsOf<Label>(List);
        return labels.ConvertAll(static label => label.Text);
    }

    /// <summary>Taps the cheapest offer, which is the last one.</summary>
    void TapSilver()
    {
        var buttons = PartsOf<CButton>(List);
        Hand.Tap(buttons[^1].Owner);
    }

    [Fact]
    public void The_cashiers_page_opens_in_the_browser_once_the_player_agrees() => Play("Mian", () =>
        {
            Assert.Equal(cashier.Services["accessPwd"], Ordovan.Launch.Utils.Config.accessPassword);
            TapSilver();
            player.Until("MessagePanel");
            Journey.SavePicture("cashier");
            Assert.Empty(links);
            player.AnswerMessage("Yes");
            player.Wait(0.5);
            Assert.Equal(["https://pay.example/payment/page?orderno=W1&for=Anna+%26+co&"], links);
            Assert.True(cashier.TakeMoney(server));
        });

    [Fact]
    public void A_store_with_its_own_payment_window_sets_the_prices() => Play("Steam", () =>
        {
            Assert.Contains("$4.99", ShownTexts());
            // The store's prices also show on the buttons of other windows.
            Assert.Equal("$14.99", GamePay.PriceOf(PayOffers.Fund));
            TapSilver();
            player.Until(() => cashier.Orders == 1, "Nothing was ordered");
            Assert.True(cashier.TakeMoney(server));
        });

    [Fact]
    public void The_desktops_own_store_takes_payments_through_its_host()
    {
        const int pay = (int)InterOpCommand.PayCallBack;
        InterOp.MessageOpData? game = null;
        var request = "";
        Play(
            "UWP",
            () =>
            {
                TapSilver();
                player.Until(() => request.Length > 0, "The host did not ask for the money");
                Assert.Equal("W1,9SILVER1,5", request);
                Journey.SavePicture("store-host");
                Assert.True(cashier.TakeMoney(server, "silver.1"));
                game!(pay, "done");
            },
            () =>
                InterOp.InitForVxd = receiver =>
                {
                    game = receiver;
                    return (message, text) =>
                    {
                        if (message == pay)
                            request = text;
                        return null;
                    };
                }
        );
    }

    [Fact]
    public void A_phones_own_store_sets_the_prices() =>
        Play(
            "IOS",
            () =>
            {
                Assert.Contains("£4.49", ShownTexts());
                TapSilver();
            },
            () => PhoneKit.Native = new PhoneStore((order, product) => Assert.True(server.Paid(order, product)))
        );

    sealed class PhoneStore(Action<string, string> paid) : IPlatformKit
    {
        public object? Call(string className, string entry, IReadOnlyList<object?> arguments)
        {
            switch (entry)
            {
                case "UnikitGetChannelNameAtPlist":
                    return "pc_common";
                case "RequestProductsListFromAppStore":
                    StandInStore.Send(
                        "OnGetProductsListFromAppStore",
                        $"{arguments[0]}"
                            .Split(';')
                            .Select(static product => new { ProductId = product, Price = "£4.49" })
                    );
                    return null;
                case "RequestQuorlOrderOfProduct":
                    StandInStore.Send(
                        "OnGetQuorlOrderOfProduct",
                        new
                        {
                            ProductId = arguments[3],
                            Quorlorderid = "I1",
                            Errorid = "",
                        }
                    );
                    return null;
                case "RequestPayForProduct":
                    paid($"{arguments[2]}", $"{arguments[0]}");
                    StandInStore.Send(
                        "OnPayForProductFinished",
                        new
                        {
                            finishState = "1",
                            quorlorderid = arguments[2],
                            errormsg = "",
                        }
                    );
                    return null;
                default:
                    return null;
            }
        }
    }

    public override void Dispose()
    {
        cashier.Dispose();
        base.Dispose();
    }
}
