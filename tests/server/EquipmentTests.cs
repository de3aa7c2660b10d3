using Server.World;

/// <summary>Tests of the equipment of heroes.</summary>
public sealed class EquipmentTests : HeroTest
{
    [Fact]
    public void Equipment_is_worn_and_forged_into_better()
    {
        const int knightsBlade = 2;
        Hero Hero() => Anna.Own<Hero>().First();
        T Now<T>(Func<Hero, T> read) => Ask(() => read(Hero()));
        string? Dress(Order what, string piece) =>
            client.Refusal(what, new ChangeEquipment { Hero = Now(hero => hero.Uid), Piece = piece });
        var attack = Now(hero => hero.Atk);

        Give("EquipBlade1", 1);
        Assert.Equal("UI_Equip10", Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade1")); // "The hero must reach level {0} to wear this."
        Ask(() =>
        {
            Hero().Level = 15;
            HeroValues.Recalculate(Anna, Hero());
            attack = Hero().Atk;
        });
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade1"));
        Assert.Equal((attack + 8, 0L), (Now(hero => hero.Atk), Held("EquipBlade1")));

        // The blade that the hero wears is used for the new one.
        Give("Copper", 50_000);
        string? Improve() =>
            client.Refusal(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE_WEAR,
                new ForgeFromWornPiece
                {
                    Recipe = knightsBlade,
                    NewPiece = "EquipBlade2",
                    Hero = Now(hero => hero.Uid),
                    WornPiece = "EquipBlade1",
                }
            );
        Assert.NotNull(Improve());
        Give("EquipSteel", 35);
        Assert.Null(Improve());
        Assert.Equal((attack + 20, 0L, 10L), (Now(hero => hero.Atk), Held("EquipBlade1"), Held("EquipSteel")));
        Assert.Null(
            client.Refusal(
                HeroEquipComoundC2S.CS_SUB_MSG_EQUIPMENT_COMPOSE,
                new ForgePiece { Recipe = 1, NewPiece = "EquipBlade1" }
            )
        );
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade1"));
        Assert.Equal((1L, 0L), (Held("EquipBlade2"), Held("EquipBlade1")));
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_REMOVE, "EquipBlade1"));
        Assert.Equal((attack, 1L), (Now(hero => hero.Atk), Held("EquipBlade1")));
        // The best blade also strengthens the hero's soldiers.
        Give("EquipBlade3", 1);
        Ask(() => Anna.Own<Hero>().First().Level = 30);
        Assert.Null(Dress(HeroEquipC2S.CS_SUB_MSG_EQUIPMENT_ADD, "EquipBlade3"));
        Assert.Equal(5, Now(hero => hero.SubAttackAdd));
    }
}
