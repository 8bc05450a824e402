namespace Client.Core;

/// <summary>What a new player is led through, in this order. Saves know each phase by its name.</summary>
public enum TutorialPhase { Age, FirstHome, Sow, Harvest, Flight, Lion, Bread, Order, Workshop, Tasks, OwnZoo }
