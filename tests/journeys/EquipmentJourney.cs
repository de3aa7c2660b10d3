/// <summary>Smiths make equipment for heroes.</summary>
public sealed class EquipmentJourney : HeroPageJourney
{
    [Fact]
    public void A_hero_wears_forged_equipment()
    {
        BeginNewRole();
        // Gives the hero a level and the player equipment, steel and copper before the window
        // opens, so that wearing and forging are both possible without playing up to them.
        ChangeWorld(() =>
        {
            Heroes.Of(Anna, Best.strUID)!.Level = 15;
            Rewards.Give(
                Anna,
                [
                    new(DropKind.Item, "EquipBlade1", 1),
                    new(DropKind.Item, "EquipHelm1", 1),
                    new(DropKind.Item, "EquipSteel", 40),
                    new(DropKind.Money, "Copper", 50_000),
                ]
            );
        });
        API.UIService.Open<NewHeroCardInfoPanelSvr>(new NewHeroCardInfoPanelSvr.Arguments(Best));
        Player.Until("NewHeroCardInfoPanel");
        // Read while the hero still wears nothing, as the base for the comparison after forging.
        var attack = Best.Attack;
        Player.Tap(Page + "Info/KBG/EquipNone");
        Player.Until("HeroEquipPanel");
        Picture("hero-equipment");
        Player.Tap("HeroEquipPanel/UI/Detail/btnEquip");
        // The empty slot is called "EquipNone" and the filled one "Equip", so finding the latter
        // shows that the item was put on.
        Player.Until(Page + "Info/KBG/Equip");
        Picture("hero-equipped");
        Player.Tap(Page + "Info/KBG/Equip/item/imgBg");
        Player.Until("ItemUsePanel/UseEquip");
        Picture("hero-worn");
        Player.Tap("ItemUsePanel/UseEquip/BtnLeft");
        Player.Until("EquipCompoundPanel");
        Picture("hero-forge");
        Player.Tap("EquipCompoundPanel/UI/btnCompound");
        // The forge must also have closed, otherwise the last picture would still show it over the
        // hero's page.
        Player.Until(
            () => Best.Attack + Best.Defense > attack + 8 && SceneView.Find("EquipCompoundPanel") == null,
            "The hero does not wear the new equipment"
        );
        Picture("hero-forged");
    }
}
