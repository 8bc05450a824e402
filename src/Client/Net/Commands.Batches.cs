using com.bcv.qx.entity.Dto;
using com.bcv.sdk.dto;
using Records;

namespace Client.Net;

/// <summary>
/// Actions that the player repeats within one swipe, such as sowing fields. Each "AddTo" method notes one action that the rules have
/// already carried out; the method without "AddTo" sends all noted ones to the server as one request. In local play, nothing is noted or
/// sent.
/// </summary>
public sealed partial class AppNetwork
{
    /// <summary>
    /// The actions that are not sent yet, by the type of their request. The start time is that of the first action, in Unix milliseconds on
    /// the rules' clock.
    /// </summary>
    readonly Dictionary<Type, (long StartTime, IRecord Batch)> batches = [];

    /// <summary>Notes that a road tile was built, or got another type. <see cref="BuildRoad"/> sends it.</summary>
    /// <param name="type">The road's id in the game data.</param>
    public void AddToBuildRoad(int x, int y, int type) => AddToBatch(new BuildRoadRequestDto().setPosX(x).setPosY(y).setTypeId(type));

    /// <summary>Sends all noted road tiles to the server.</summary>
    public void BuildRoad() => SendBatch<BuildRoadRequestDto>();

    /// <summary>Notes that a road tile was removed. <see cref="RemoveRoad"/> sends it.</summary>
    /// <param name="instanceId">The tile's id in the save.</param>
    public void AddToRemoveRoad(int instanceId) => AddToBatch(new RemoveRoadRequestDto().setInstanceId(instanceId));

    /// <summary>Sends all noted removals of road tiles to the server.</summary>
    public void RemoveRoad() => SendBatch<RemoveRoadRequestDto>();

    /// <summary>Notes that a wall tile was built, or got another type. <see cref="BuildWall"/> sends it.</summary>
    /// <param name="type">The wall's id in the game data.</param>
    public void AddToBuildWall(int x, int y, int type) => AddToBatch(new BuildWallRequestDto().setPosX(x).setPosY(y).setTypeId(type));

    /// <summary>Sends all noted wall tiles to the server.</summary>
    public void BuildWall() => SendBatch<BuildWallRequestDto>();

    /// <summary>Notes that a wall tile was removed. <see cref="RemoveWall"/> sends it.</summary>
    /// <param name="instanceId">The tile's id in the save.</param>
    public void AddToRemoveWall(int instanceId) => AddToBatch(new RemoveWallRequestDto().setInstanceId(instanceId));

    /// <summary>Sends all noted removals of wall tiles to the server.</summary>
    public void RemoveWall() => SendBatch<RemoveWallRequestDto>();

    /// <summary>Notes that a field was sown. <see cref="SendSowCrop"/> sends it.</summary>
    /// <param name="instanceId">The field's id in the save.</param>
    /// <param name="cropId">The crop's id in the game data.</param>
    public void AddToSowCrop(int instanceId, string cropId) =>
        AddToBatch(new SowFieldRequestDto().setCropId(cropId).setInstanceId(instanceId));

    /// <summary>Sends all noted sowings to the server.</summary>
    public void SendSowCrop() => SendBatch<SowFieldRequestDto>();

    /// <summary>Notes that a field was harvested. <see cref="HarvestField"/> sends it.</summary>
    /// <param name="instanceId">The field's id in the save.</param>
    public void AddToHarvestField(int instanceId) => AddToBatch(new HarvestFieldRequestDto().setInstanceId(instanceId));

    /// <summary>Sends all noted harvests to the server.</summary>
    public void HarvestField() => SendBatch<HarvestFieldRequestDto>();

    /// <summary>Notes that a farm animal was fed. <see cref="FeedFarmAnimal"/> sends it.</summary>
    /// <param name="animalId">The id of this one animal, not of its species.</param>
    public void AddToFeedFarmAnimal(int animalId) => AddToBatch(new FeedFarmAnimalsRequestDto().setAnimalId(animalId));

    /// <summary>Sends all noted feedings to the server.</summary>
    public void FeedFarmAnimal() => SendBatch<FeedFarmAnimalsRequestDto>();

    /// <summary>Notes that the product of a farm animal was collected. <see cref="FinishedFeedFarmAnimal"/> sends it.</summary>
    /// <param name="animalId">The id of this one animal, not of its species.</param>
    public void AddToFinishedFeedFarmAnimal(int animalId) => AddToBatch(new FinishFeedFarmAnimalsRequestDto().setAnimalId(animalId));

    /// <summary>Sends all noted collections of farm products to the server.</summary>
    public void FinishedFeedFarmAnimal() => SendBatch<FinishFeedFarmAnimalsRequestDto>();

    /// <summary>
    /// Adds an action, with its time, to the batch of its type. Nothing is sent yet. In local play, the action is ignored.
    /// </summary>
    void AddToBatch<T>(T command) where T : class, IRecord
    {
        if (!isSession) return;
        if (!batches.TryGetValue(typeof(T), out var entry)) batches[typeof(T)] = entry = (sessionTimestamp, new BatchedDto<T>());
        ((BatchedDto<T>)entry.Batch).commands.Add(new(command, sessionTimestamp - entry.StartTime));
    }

    /// <summary>Sends all collected actions of this type as one request, and empties the batch. Without any, nothing is sent.</summary>
    void SendBatch<T>() where T : class, IRecord
    {
        if (!batches.Remove(typeof(T), out var entry)) return;
        var batch = (BatchedDto<T>)entry.Batch;
        batch.final_offset = sessionTimestamp - entry.StartTime;
        Send(batch);
    }
}
