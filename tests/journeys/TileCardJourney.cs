/// <summary>Base class of journeys with the card of a tile on the world map.</summary>
public abstract class TileCardJourney : ServerJourney
{
    protected const string Panel = "RedeployPanel/UI/SubGo/";

    protected static string CardText(string part) => TextOf(Panel + part);

    protected static bool Offers(TileCommand command) => SceneView.Find(Driver.CommandButton(command)) is not null;
}
