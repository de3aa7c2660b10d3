using Ordovan.GameLogic.Net;

/// <summary>Base class of journeys on the page of the player's best hero.</summary>
public abstract class HeroPageJourney : ServerJourney
{
    protected const string Page = "NewHeroCardInfoPanel/FF/RightHeroInfo/";
    protected const string Growth = Page + "NewHeroUpPanel/";

    protected static General Best => API.DataService.Running<GeneralInfoService>()!.GetGeneralAll()[0];
}
