namespace Ordovan.GameLogic.Service;

/// <summary>Not in use. The service that loads the table of taxes.</summary>
public sealed class TaxationService : BaseService
{
    public TaxationSerializer? Taxation { get; private set; }

    public TaxationService() =>
        API.Serial.GetSerializerAsync<TaxationSerializer>((_, table, _) => Taxation = table as TaxationSerializer);
}
