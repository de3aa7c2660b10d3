/*
 * Takes one hero of Anna through wearing, forging and taking off blades, and checks the hero's
 * attack and the stock of pieces on the way. The steps build on each other: each check counts on
 * the level, steel and blades that the earlier steps left behind. Orders go through the client,
 * which returns null for an accepted order and otherwise the reason of the refusal, while values
 * are read from the server through Ask.
 */
using Server.World;

/// <summary>Tests of the equipment of heroes.</summary>
public sealed class EquipmentTests : HeroTest
{
    const string WornBlade = "EquipBlade1";
    const string KnightsBlade = "EquipBlade2";
    const string RoyalBlade = "EquipBlade3";
    const string Steel = "EquipSteel";

    [Fact]
    public void Equipment_is_worn_and_forged_into_better()
    {
        const int recipeOfWornBlade = 1;
        const int recipeOfKnightsBlade = 2;
        // Looks the hero up anew on each call, so that Now reads current values. It touches the
        // world, so call it within Ask.
        Hero Hero() => Anna.Own<Hero>().First();
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Hero()));
        string? Dress(Order what, string piece) =>
            client.Refusal(what, new ChangeEquipment { Hero = Now(hero => hero.Uid), Piece = piece });
        var attack = Now(hero => hero.Atk);

        Give(WornBlade, 1);
        Assert.Equal("UI_Equip10", Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, WornBlade)); // "The hero must reach level {0} to wear this."
        // A higher level can change the attack by itself, so the baseline is read again after the
        // recalculation. Later differences then come from the blades alone.
        Ask(() =>
        {
            Hero().Level = 15;
            HeroValues.Recalculate(Anna, Hero());
            attack = Hero().Atk;
        });
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, WornBlade));
        Assert.Equal((attack + 8, 0L), (Now(hero => hero.Atk), Held(WornBlade)));

        // The blade that the hero wears is used for the new one.
        Give("Copper", 50_000);
        string? Improve() =>
            client.Refusal(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR,
                new ForgeFromWornPiece
                {
                    Recipe = recipeOfKnightsBlade,
                    NewPiece = KnightsBlade,
                    Hero = Now(hero => hero.Uid),
                    WornPiece = WornBlade,
                }
            );
        Assert.NotNull(Improve());
        Give(Steel, 35);
        Assert.Null(Improve());
        // The recipe takes 25 steel: 35 were given and 10 remain. The worn blade is used up and
        // doesn't return to the stock.
        Assert.Equal((attack + 20, 0L, 10L), (Now(hero => hero.Atk), Held(WornBlade), Held(Steel)));
        Assert.Null(
            client.Refusal(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
                new ForgePiece { Recipe = recipeOfWornBlade, NewPiece = WornBlade }
            )
        );
        // Wearing a second blade swaps the two: the better one goes back to the stock, as the next
        // check shows.
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, WornBlade));
        Assert.Equal((1L, 0L), (Held(KnightsBlade), Held(WornBlade)));
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE, WornBlade));
        Assert.Equal((attack, 1L), (Now(hero => hero.Atk), Held(WornBlade)));
        // The best blade also strengthens the hero's soldiers.
        Give(RoyalBlade, 1);
        Ask(() => Hero().Level = 30);
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, RoyalBlade));
        Assert.Equal(5, Now(hero => hero.SubAttackAdd));
    }
}
